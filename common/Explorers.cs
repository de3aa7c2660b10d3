namespace Common;

/// <summary>Heroes who march out to find things and to learn from them. Client and server judge them alike.</summary>
public static class Explorers
{
    /// <summary>Their job, and the era from which on heroes can learn it.</summary>
    public const int Job = 3, FirstEra = 4;
    /// <summary>So often they look for something each day.</summary>
    public const int ADay = 3;
    /// <summary>The policy that it takes to look for something; what is studied asks for its own.</summary>
    public const float Policy = 120;
    /// <summary>What each of them learns when they look for something.</summary>
    public const int Lesson = 20;
    /// <summary>The skill that makes them study faster.</summary>
    public const int Focus = 106;

    const int FirstMarch = 22, Survey = 24, SkillOfFirstMarch = 107;

    /// <param name="march">For treasure, for secrets, or to survey the land. Whoever can do that also finds his way through fog.</param>
    public static int SkillOf(int march) => Math.Min(march, Survey) - FirstMarch + SkillOfFirstMarch;

    public static bool Seeks(int skill) => skill >= SkillOfFirstMarch && skill <= SkillOf(Survey);

    /// <summary>What a hero learns in a minute.</summary>
    /// <param name="focus">In percent.</param>
    public static float Rate(float policy, float focus) => policy * (focus / 100 + 1);
}

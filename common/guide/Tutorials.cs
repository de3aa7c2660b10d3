namespace Common;

/// <summary>Numbers of the table Guide, which lists the tutorials, that the rules of both sides need.</summary>
public static class Tutorials
{
    /// <summary>The value of the player's property "GuideID" while the server has set no tutorial.</summary>
    public const int None = 0;

    /// <summary>The first tutorial, which begins with the opening scene.</summary>
    public const int Opening = 1;

    /// <summary>The "GuideType" of a step that waits until a battle is over.</summary>
    public const int BattleStep = 6;
}

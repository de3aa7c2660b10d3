namespace Common;

/// <summary>What both sides need to know about the table Guide, which lists the tutorials.</summary>
public static class Tutorials
{
    /// <summary>The value of the player's property "GuideID" while the server has set no tutorial.</summary>
    public const int None = 0;

    /// <summary>The first tutorial, which begins with the opening scene.</summary>
    public const int Opening = 1;

    /// <summary>
    /// The key in the table GameConfig for how many steps the opening scene has. The last of them is its battle.
    /// </summary>
    public const string OpeningStepsSetting = "NewDrama";
}

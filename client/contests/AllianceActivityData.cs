namespace Ordovan.GameLogic.Service;

/// <summary>The current era and the contests that the player can see.</summary>
public sealed class AllianceActivityData
{
    /// <summary>The name of the era, in the player's language.</summary>
    public string TimeName = "";
    public List<AllianceActivityMain> Data = [];

    /// <summary>Seconds until the era ends.</summary>
    public long MaxLeftTime;
}

/// <summary>A contest: its goal, its prizes, and the progress of the player's alliance.</summary>
public sealed partial class AllianceActivityMain
{
    // The kinds of pages. This world's table only has BetweenAlliances and BetweenPlayers. Of the other kinds, 1 and 2
    // are for contests between alliances, too, and 5 is for those without facts. 7 and 8 are for contests between
    // players without facts.
    const int BetweenAlliances = 0;
    const int FirstStory = 3;
    const int LastStory = 4;
    const int BetweenPlayers = 6;

    /// <summary>The kind of page, as one of the numbers above.</summary>
    public int Type;

    public string MainID = "";

    /// <summary>The prizes of the contest.</summary>
    public List<AllianceActivityTask> Data = [];

    /// <summary>The text key of the goal.</summary>
    public string MainDesc = "";

    /// <summary>The explanation of the contest, in the player's language.</summary>
    public string ContentDesc = "";

    /// <summary>The server time at which the contest ends; 0 or less if no time is set.</summary>
    public long EndTime;

    /// <summary>Whether the player hasn't looked at the contest yet.</summary>
    public bool IsNew;

    /// <summary>The facts about the player and their alliance that the page shows.</summary>
    public List<UIType> UITypes = [];

    public int ID => Tolerant.Int(MainID);
    public bool IsForPlayers => Type >= BetweenPlayers;

    /// <summary>Whether the page shows only a story, even if the contest has prizes.</summary>
    public bool IsStory => Type is FirstStory or LastStory;

    /// <summary>Whether the page can show facts about the player and their alliance.</summary>
    public bool HasFacts => Type is < FirstStory or BetweenPlayers && UITypes.Count > 0;

    /// <summary>
    /// Whether the page shows how long the era still lasts. Only contests between alliances do, except those of the last
    /// era and those for wonders and wars.
    /// </summary>
    public bool ShowsEra => Type == BetweenAlliances && ID < ContestIds.LastCrown;
}

/// <summary>A prize of a contest, and the scores needed for it.</summary>
public sealed partial class AllianceActivityTask
{
    public string TaskID = "";

    /// <summary>The text key of what the prize is for.</summary>
    public string TaskDesc = "";

    /// <summary>What a fighter must achieve for the prize, if it is for a war.</summary>
    public WarPrize War = WarPrize.None;

    public List<AwardItemData> AwardContent = [];

    /// <summary>
    /// The alliance that has held a wonder for <see cref="occupySecond"/> seconds. Empty in contests that aren't about
    /// wonders.
    /// </summary>
    public string occupyGuild = "";

    /// <summary>
    /// How many seconds the alliance in <see cref="occupyGuild"/> has held its wonder. 0 in contests that aren't about
    /// wonders.
    /// </summary>
    public int occupySecond;
}

namespace Ordovan.GameLogic.Service;

/// <summary>An entry in the activity menu.</summary>
/// <param name="ActivityID">The server's id, or <see cref="NotListed"/>.</param>
/// <param name="ActivityName">A text key, or the name that the server sent.</param>
public sealed record ActivityIndex(
    int ActivityID,
    ActivityKind ActivityType,
    string ActivityName,
    RedPointType redpointType = RedPointType.NONE
)
{
    /// <summary>The id of activities that the client itself adds to the menu.</summary>
    public const int NotListed = 0;

    /// <summary>Whether the server lists the activity.</summary>
    public bool IsListed => ActivityID != NotListed;

    /// <summary>Whether the activity is new, and the player hasn't opened it yet.</summary>
    public bool BeOpenRed { get; set; }

    /// <summary>Whether a prize of the activity can be collected.</summary>
    public bool HasReward { get; set; }

    /// <summary>Whether the entry shows a red point, because something new is waiting there.</summary>
    public bool BeRed => HasReward || BeOpenRed || API.RedPoint.GetRedResult(redpointType);
}

/// <summary>Name, description and dates of an activity that the server lists.</summary>
public sealed record ActivityDetialInfo(int ActivityID, string Name, string Desc, long BeginTime, long EndTime);

/// <summary>A prize of a listed activity.</summary>
/// <param name="AwardID">The number of the prize in its activity.</param>
/// <param name="AwardCondition">The count that the player must reach for the prize.</param>
/// <param name="AwardCurCondition">The count that the player has reached so far.</param>
public sealed record ActivityAward(
    int Index,
    int ActivityID,
    int AwardID,
    string Name,
    List<AwardItemData> AwardContent,
    int AwardCondition,
    int AwardCurCondition,
    GetAwardState GState
) : IRowAbout
{
    object IRowAbout.About => (ActivityID, AwardID);
}

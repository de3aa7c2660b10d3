namespace Ordovan.GameLogic.Service;

/// <summary>
/// The stratagems of the player's alliance, and all those in force at the place that the player looked at last.
/// </summary>
public sealed partial class StratagemDataService : BaseService
{
    const float MinRequestSeconds = 7;

    readonly WarStratagemRecord mStratagemRecord = new();

    /// <summary>
    /// The stratagems in the wars of the alliance that holds the place about which the client asked last.
    /// </summary>
    List<StratagemStateData> stratagemsAtPlace = [];

    /// <summary>The place about which the client asked last, and the game time of this request.</summary>
    (int X, int Y, float Time)? lastRequest;

    /// <summary>
    /// Raised when the stratagems at a place have arrived, or when those of the player's alliance have changed.
    /// </summary>
    public Signal Changed { get; } = new();

    public List<WarStratagemRecordData> WarStratagemRecordData => mStratagemRecord.Data;

    /// <summary>
    /// Returns the stratagem that the player's alliance uses in the war for a city, or null. There is at most one at a
    /// time.
    /// </summary>
    public StratagemStateData? GetOwnStratagem(uint city) =>
        WarStratagemRecordData.Find(used => (uint)used.warStraState == city) is { } record
            ? new(record.StratagemID, record.AllianceName, record.warStraState, record.WarStraRecBeginTime)
            : null;

    protected override void OnStart(VarStore? varStore)
    {
        lastRequest = null;
        Keep(mStratagemRecord, () =>
        {
            if (lastRequest is { } request)
                SendRequest(request.X, request.Y);
            Changed.Raise();
        });
        Receive<ActiveStratagemList>(ServerMsgDefine.SERVER_CUSTOMMSG_WAR_STRATAGEM, OnStratagem);
    }

    /// <summary>
    /// Asks the server for the stratagems at a place, unless it was asked about the same place a few seconds ago. For a
    /// new place, no stratagems are known until the answer arrives.
    /// </summary>
    public void AskStratagemState(int x, int y)
    {
        if (!IsLastPlace(x, y))
            stratagemsAtPlace = [];
        else if (GameTime.Time < lastRequest!.Value.Time + MinRequestSeconds)
            return;
        SendRequest(x, y);
    }

    /// <summary>Returns whether this is the place about which the client asked last.</summary>
    bool IsLastPlace(int x, int y) => lastRequest is { } request && (request.X, request.Y) == (x, y);

    void SendRequest(int x, int y)
    {
        lastRequest = (x, y, GameTime.Time);
        Helper.Net.Send(StratagemOrders.Ask, new MapPoint { X = x, Y = y });
    }

    /// <summary>
    /// Returns the stratagems that are in force in the wars of the alliance that holds a place. They are only known for
    /// the place about which the server was asked last.
    /// </summary>
    public IEnumerable<StratagemStateData> GetActiveStratagems(int x, int y) =>
        IsLastPlace(x, y) ? stratagemsAtPlace.Where(static used => used.End > GameTime.GetServerTimestamp) : [];

    void OnStratagem(ActiveStratagemList list)
    {
        // Ignore the answer if the player has looked at another place since.
        if (!IsLastPlace(list.X, list.Y))
            return;
        stratagemsAtPlace = list.Stratagems.ConvertAll(static active => new StratagemStateData(
            active.Stratagem,
            active.Alliance,
            active.City,
            active.StartedAt
        ));
        Changed.Raise();
    }
}

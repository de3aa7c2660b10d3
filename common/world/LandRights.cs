namespace Common;

/// <summary>How the holder of an area stands to the player who marches.</summary>
public enum LandHolder
{
    Nobody, OwnSide, Stranger,
    /// <summary>On the island of the survivors, allies are hidden from each other.</summary>
    HiddenFriend,
}

/// <summary>
/// Decides whether marches may pass an area. In a young world all land is open but for the great cities. Later a march needs land of
/// its own side, or a province where its alliance has won passage or built a base.
/// </summary>
/// <param name="GreatCity">One stands there.</param>
public readonly record struct LandRights(LandHolder Holder, bool GreatCity)
{
    /// <summary>Beside a bridge or a pier; elsewhere the same as <see cref="GreatCity"/>.</summary>
    public bool BesideGreatCity { get; init; }
    /// <summary>The era lets everybody pass the province.</summary>
    public bool Young { get; init; }
    /// <summary>The player's nation begins there.</summary>
    public bool OwnBeginning { get; init; }
    /// <summary>The province belongs to newcomers or to an ancient nation: strangers hold nobody up there.</summary>
    public bool Sheltered { get; init; }
    /// <summary>Nobody holds the great city of the province.</summary>
    public bool Unheld { get; init; }
    public bool WonByAlliance { get; init; }
    public bool BaseOfAlliance { get; init; }

    public bool MayPass => Holder switch
    {
        LandHolder.OwnSide => true,
        LandHolder.HiddenFriend => false,
        _ when Young || OwnBeginning && !GreatCity => !GreatCity,
        _ => IsGranted,
    };

    /// <summary>Ships leave a closed port as little as marches enter it; on the sea they go on.</summary>
    public static Passage PassageOf(byte kind, bool mayPass) =>
        (mayPass ? Passage.Enter : 0) | (kind == AreaKind.Sea || kind == AreaKind.Port && mayPass ? Passage.PutToSea : 0);

    /// <summary>Whether the province is open to the player, whatever the era.</summary>
    public bool IsGranted
    {
        get
        {
            if (Unheld) return !BesideGreatCity;
            var welcome = Sheltered || Holder is LandHolder.Nobody or LandHolder.OwnSide;
            return welcome && (WonByAlliance || BaseOfAlliance && !BesideGreatCity);
        }
    }
}

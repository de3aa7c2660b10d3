namespace Ordovan.GameLogic.Scene.World;

public sealed partial class TileInfo
{
    const int DefaultMarchStyle = 300;
    const int DefaultBoatStyle = 200;

    int mHead;
    int marchStyle;
    int boatStyle;

    /// <param name="head">See <see cref="Head"/>.</param>
    public TileInfo(int head, uint coord)
    {
        Head = head;
        Coord = coord;
        ReplaceResWithSmallTreasure();
    }

    /// <summary>The older name of <see cref="ProtectedUntil"/>.</summary>
    public long OccupiedRestTime
    {
        get => ProtectedUntil;
        set => ProtectedUntil = value;
    }

    /// <summary>How long the protection of a newly taken tile lasts in total.</summary>
    public long OccupiedSumTime { get; set; }

    /// <summary>
    /// Always 0, because this server doesn't send it: the number of other players' garrisons on the tile.
    /// </summary>
    public int DrawArmyCount => (ushort)(CoolArmyCount >> 16);

    /// <summary>The number of armies that guard the tile, as far as the player knows of them.</summary>
    public int DefendArmyCount =>
        armyPosList?.Count(static army =>
            army.State is ArmyStateOnGrid.GRID_STATUS_DEFEND or ArmyStateOnGrid.GRID_STATUS_SEC_DEFEND
        ) ?? 0;

    /// <summary>Another name for <see cref="HeldBy"/>.</summary>
    public TileAds Adscription => HeldBy;

    public void SetAdscription(int ads) => HeldBy = (TileAds)ads;

    public bool bTreasureBox(int resID) => bTreasureBox();

    /// <summary>
    /// Four values, from the lowest byte: the relation to the holder, the state, the type of what stands there, and the
    /// treasure.
    /// </summary>
    public int Head
    {
        get => mHead;
        set
        {
            mHead = value;
            HeldBy = (TileAds)(byte)value;
            State = (TileState)(byte)(value >> 8);
            CityType = (CityType)(byte)(value >> 16);
            SmallTreasureResID = (byte)(value >> 24);
        }
    }

    /// <summary>What happens on the tile.</summary>
    public TileState State { get; private set; }

    public override int GetState() => (int)State;

    /// <summary>When the truce at the tile ends.</summary>
    public long AvoidWarTime { get; set; }

    /// <summary>The look of the holder's marching armies. 0 becomes the default look.</summary>
    public int MarchStyle
    {
        get => marchStyle;
        set => marchStyle = value == 0 ? DefaultMarchStyle : value;
    }

    /// <summary>The look of the holder's ships. 0 becomes the default look.</summary>
    public int BoatStyle
    {
        get => boatStyle;
        set => boatStyle = value == 0 ? DefaultBoatStyle : value;
    }

    /// <summary>The health of the walls, from 0 to 1.</summary>
    public float HPPercent { get; set; }

    /// <summary>The level of the land, or of the treasure on it.</summary>
    public int Level { get; set; }

    public string PlayerUID { get; set; } = "";
}

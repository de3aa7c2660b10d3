namespace Ordovan.GameLogic.Scene.World;

public sealed partial class TileInfo
{
    /// <summary>The older name of <see cref="ProtectedUntil"/>.</summary>
    public long OccupiedRestTime
    {
        get => ProtectedUntil;
        set => ProtectedUntil = value;
    }

    /// <summary>How long the protection of a newly taken tile lasts in total.</summary>
    public long OccupiedSumTime { get; set; }

    /// <summary>The number of other players' garrisons on the tile.</summary>
    public int DrawArmyCount => (ushort)(CoolArmyCount >> 16);

    /// <summary>The number of armies that guard the tile, as far as the player knows of them.</summary>
    public int DefendArmyCount =>
        armyPosList?.Count(static army =>
            army.State is ArmyStateOnGrid.GRID_STATUS_DEFEND or ArmyStateOnGrid.GRID_STATUS_SEC_DEFEND
        ) ?? 0;

    public void SetAdscription(int ads) => Adscription = (TileAds)ads;

    public bool bTreasureBox(int resID) => bTreasureBox();
}

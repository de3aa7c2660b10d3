namespace Ordovan.GameLogic.Net;

/// <summary>An army that stands on a tile of the map.</summary>
public class ArmyPosBase
{
    public string strArmyUID { get; protected set; } = "";
    public int nPosX { get; protected set; }
    public int nPosY { get; protected set; }

    /// <summary>Whether the army is waiting for another fight after a draw.</summary>
    public bool bHighlight { get; protected set; }

    /// <summary>The activity of the army on the tile.</summary>
    public ArmyStateOnGrid State { get; protected set; }

    /// <summary>
    /// The server time at which the army's stay on the tile ends or, after a draw, its next fight begins. 0 if no time
    /// is set.
    /// </summary>
    public long lEndTime { get; protected set; }

    /// <summary>The id of the army's owner.</summary>
    public string playerId { get; set; } = "";

    /// <summary>The name of the army's owner.</summary>
    public string playerName { get; set; } = "";

    /// <summary>The name of the owner's alliance, or empty.</summary>
    public string allianceName { get; set; } = "";
    public GameDefine.SoldierType[] soldierTypes { get; set; } = [];

    /// <summary>The id of the look that the owner has chosen for their ships.</summary>
    public int boatStyle { get; set; }

    /// <summary>The level of the look of the owner's ships.</summary>
    public int boatLv { get; set; }

    /// <summary>The id of the look that the owner has chosen for their marching armies.</summary>
    public int marchStyleID { get; set; }

    /// <summary>The level of the look of the owner's marching armies.</summary>
    public int marchStyleLv { get; set; }

    /// <summary>The configuration id of the hero who leads the army.</summary>
    public string strGeneralConfigID { get; set; } = "";

    /// <summary>The id of the owner's portrait.</summary>
    public int iconID { get; set; }

    /// <summary>The id of the frame around the owner's portrait.</summary>
    public int frameID { get; set; }

    public ArmyPosBase() { }

    /// <summary>Creates the army that stands at the end of a march.</summary>
    public ArmyPosBase(MarchInfo marchInfo)
    {
        strArmyUID = marchInfo.uniqueId;
        nPosX = (int)marchInfo.endDataPos.X;
        nPosY = (int)marchInfo.endDataPos.Y;
        lFromTime = marchInfo.fromTime;
        lEndTime = marchInfo.endTime;
        State = marchInfo.armyStateOnGrid;
        playerId = marchInfo.playerId;
        playerName = marchInfo.playerName;
        allianceName = marchInfo.allianceName;
        boatStyle = marchInfo.boatStyle;
        boatLv = marchInfo.boatLv;
        marchStyleID = marchInfo.marchStyleID;
        marchStyleLv = marchInfo.marchStyleLv;
        iconID = marchInfo.iconID;
        frameID = marchInfo.frameID;
    }

    public Vector2 Pos => new(nPosX, nPosY);

    /// <summary>The looks that the owner has chosen for ships and marching armies, with their levels.</summary>
    public (int Boat, int BoatLevel, int March, int MarchLevel) Look => (boatStyle, boatLv, marchStyleID, marchStyleLv);

    /// <summary>The position of the tile in one number, with x in the upper half.</summary>
    public uint Coord => PackedTile.Pack(nPosX, nPosY);

    /// <summary>The text that tells what the army does on the tile.</summary>
    public string StateText =>
        API.Text.GetUIString(
            State is ArmyStateOnGrid.GRID_STATUS_TRADE or ArmyStateOnGrid.GRID_STATUS_TRADE_TALK_TASK
                ? "Army_InHarbour"
                : "ArmyDynamicStatus" + (int)MoveStatus
        );

    ARMY_DYNAMIC_STATUS MoveStatus =>
        State switch
        {
            ArmyStateOnGrid.GRID_STATUS_BATTLE => bHighlight
                ? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT_CD
                : ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT,
            ArmyStateOnGrid.GRID_STATUS_COLLECT => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_COLLECT,
            ArmyStateOnGrid.GRID_STATUS_TRAIN => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DRILL,
            ArmyStateOnGrid.GRID_STATUS_SEARCH => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SEARCH,
            ArmyStateOnGrid.GRID_STATUS_SALVAGE => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SALVAGE,
            ArmyStateOnGrid.GRID_STATUS_SEC_DEFEND => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_SEA_DEFEND,
            ArmyStateOnGrid.GRID_STATUS_SEC_SINGULARITY => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SINGULARITY,
            ArmyStateOnGrid.GRID_STATUS_SINGULARITY_HUNT => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_HUNT,
            ArmyStateOnGrid.GRID_STATUS_SINGULARITY_SECRETS => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_SECRETS,
            ArmyStateOnGrid.GRID_STATUS_SINGULARITY_ADDRESSING => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_ADDRESSING,
            ArmyStateOnGrid.GRID_STATUS_SINGULARITY_PROBE => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_PROBE,
            _ => ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_DEFEND,
        };

    /// <summary>Whether the army has a special task on the tile, such as collecting.</summary>
    public bool IsWorking =>
        State
            is >= ArmyStateOnGrid.GRID_STATUS_COLLECT
                and not (ArmyStateOnGrid.GRID_STATUS_TRADE or ArmyStateOnGrid.GRID_STATUS_TRADE_TALK_TASK);

    // ---------- not in use

    /// <summary>The tiles from which the army is removed.</summary>
    public string removeOnGrids { get; set; } = "";

    /// <summary>
    /// The server time at which the army reached the tile, or the last known point before it; 0 if neither is known.
    /// </summary>
    public long lFromTime { get; set; }
}

/// <summary>An army of the player. The owner's name, alliance and look come from the player's properties.</summary>
public sealed class ArmyPos : ArmyPosBase, IRecordRow
{
    public void SetData(VarStore vStore, int row)
    {
        strArmyUID = vStore.GetString();
        nPosX = vStore.GetShort();
        nPosY = vStore.GetShort();
        bHighlight = vStore.GetShort() == TableFlag.Yes;
        lEndTime = vStore.GetInt64();
        State = (ArmyStateOnGrid)vStore.GetInt();
        SetOwner();
    }

    /// <summary>
    /// Updates the data about the owner. The player can change their name, alliance or look while the army is on the
    /// tile.
    /// </summary>
    public void SetOwner()
    {
        var role = API.Role;
        playerId = role.UniqueId;
        playerName = role.Name;
        allianceName = role.GuildName;
        boatStyle = role.BoatStyle;
        boatLv = 1;
        marchStyleID = role.MarchStyle;
        marchStyleLv = role.MarchLevel;
        iconID = role.RoleIconID;
        frameID = role.HeadFrame;
    }
}

/// <summary>The record of the player's own armies that stand on tiles of the map.</summary>
public sealed class ArmyPosRecord() : Record<ArmyPos>(RecordNameDefine.RECORDNAME_ARMY_POS);

/// <summary>An army of another player.</summary>
public sealed class OtherArmyPos : ArmyPosBase, IRecordRow
{
    public void SetData(VarStore vStore, int row)
    {
        strArmyUID = vStore.GetString();
        strGeneralConfigID = vStore.GetString();
        if (vStore.GetString().Split(',', StringSplitOptions.RemoveEmptyEntries) is [var x, var y, ..])
        {
            nPosX = Tolerant.Int(x);
            nPosY = Tolerant.Int(y);
        }
        State = (ArmyStateOnGrid)vStore.GetShort();
        playerId = vStore.GetString();
        if (vStore.GetString() is { Length: > 0 } types)
            soldierTypes = MarchInfo.SoldierTypesOf(types);
        playerName = vStore.GetString();
        allianceName = vStore.GetString();
        boatStyle = vStore.GetInt();
        boatLv = vStore.GetInt();
        marchStyleID = vStore.GetInt();
        marchStyleLv = vStore.GetInt();
        lEndTime = vStore.GetInt64();
        bHighlight = State == ArmyStateOnGrid.GRID_STATUS_BATTLE && lEndTime > 0;
        iconID = vStore.GetInt();
        frameID = vStore.GetInt();
    }
}

/// <summary>
/// The record of the other players' armies that the player can see on the part of the map that they are looking at.
/// </summary>
public sealed class OtherArmyPosRecord() : Record<OtherArmyPos>(RecordNameDefine.RECORDNAME_OTHER_ARMY_POS);

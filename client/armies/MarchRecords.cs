namespace Ordovan.GameLogic.Net;

/// <summary>
/// A server record of marches. When a row changes, its object is kept, because it holds the path that was requested.
/// </summary>
public abstract class MarchRecord(string recordName) : Record<MarchInfo>(recordName)
{
    /// <summary>Reads the columns that are at the beginning of both march records.</summary>
    protected static void ReadBeginning(MarchInfo item, VarStore vStore)
    {
        item.uniqueId = vStore.GetString();
        item.SetPath(vStore.GetString(), vStore.GetString());
        item.eventType = (MarchType)vStore.GetShort();
        item.playerId = vStore.GetString();
    }

    protected static void ReadEnd(MarchInfo item, VarStore vStore)
    {
        item.boatStyle = vStore.GetShort();
        item.boatLv = vStore.GetShort();
        item.marchStyleID = vStore.GetShort();
        item.marchStyleLv = vStore.GetShort();
        item.subMarchState = (SubMarchState)vStore.GetInt();
        item.iconID = vStore.GetInt();
        item.frameID = vStore.GetInt();
        item.moveSpeed = vStore.GetFloat();
    }
}

/// <summary>The player's own marches.</summary>
public sealed class MyMarchingRecord() : MarchRecord(RecordNameDefine.RECORDNAME_MARCH)
{
    protected override void ReadItemData(int row, MarchInfo item, VarStore vStore)
    {
        ReadBeginning(item, vStore);
        item.playerName = API.Role.Name;
        item.allianceName = API.Role.GuildName;
        item.relation = MarchInfo.Relation.REL_TYPE_MINE;
        item.strGeneralConfigID = vStore.GetString();
        // Skip a column that isn't in use.
        vStore.Position++;
        item.strCityUID = vStore.GetString();
        item.nSoldierNum = vStore.GetInt();
        item.SetSoldierType(vStore.GetString());
        item.fightResult = (FightResultType)vStore.GetShort();
        ReadEnd(item, vStore);
    }
}

/// <summary>The marches of other players that the player can see.</summary>
public sealed class OtherMarchingRecord() : MarchRecord(RecordNameDefine.RECORDNAME_OTHER_MARCH)
{
    protected override void ReadItemData(int row, MarchInfo item, VarStore vStore)
    {
        ReadBeginning(item, vStore);
        item.relation = (MarchInfo.Relation)vStore.GetShort();
        item.SetSoldierType(vStore.GetString());
        item.playerName = vStore.GetWideStr();
        item.allianceName = vStore.GetWideStr();
        ReadEnd(item, vStore);

        // An army on its way to the island always counts as an enemy.
        if (Island.IsHidden((int)item.endDataPos.X, (int)item.endDataPos.Y))
            item.relation = MarchInfo.Relation.REL_TYPE_ALERT_ENEMY;
    }
}

namespace Ordovan.GameLogic.Net;

/// <summary>A march as the server's records tell of it. The object stays when the record changes, with the path that was asked for.</summary>
public abstract class MarchRecord(string recordName) : Record<MarchInfo>(recordName)
{
    /// <summary>Both records begin and end alike.</summary>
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
        vStore.Position++;
        item.strCityUID = vStore.GetString();
        item.nSoldierNum = vStore.GetInt();
        item.SetSoldierType(vStore.GetString());
        item.fightResult = (FightResultType)vStore.GetShort();
        ReadEnd(item, vStore);
    }
}

/// <summary>Marches of others that the player can see.</summary>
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

        // Whoever heads for a hidden place in the ruins is nobody's friend.
        var ruins = API.DataService.Get<RuinsBattleDataService>();
        if (ruins?.InvisiblePosInfo((int)item.endDataPos.X, (int)item.endDataPos.Y) == true) item.relation = MarchInfo.Relation.REL_TYPE_ALERT_ENEMY;
    }
}

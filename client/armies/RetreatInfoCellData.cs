/*
 * Holds what a row about one army shows, copied from a march or from a standing army. Both
 * constructors end in FindArmy, which looks up the matching ArmyInfo: if there is one, its numbers
 * replace the copied ones and its state takes precedence over nState. Without one, the copied
 * values and the defaults remain.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>An army of the tile or march that the player touched.</summary>
public sealed class RetreatInfoCellData
{
    public string strArmyUID = "", strCityUID = "", strName = "", playerName = "", allianceName = "";
    public int nSoldierCount, nCanWithdraw;
    /// <summary>Where it came from, and where it goes or stands.</summary>
    public Vector2 verStartPos, verEndPos;
    public ARMY_DYNAMIC_STATUS nState;
    public MarchInfo.Relation relation;
    public ArmyInfo? armyInfo;

    public RetreatInfoCellData(MarchInfo march)
    {
        (strArmyUID, strCityUID, strName) = (march.uniqueId, march.strCityUID, MainLeftArmyCellData.GetHeroName(march.strGeneralConfigID));
        (playerName, allianceName, relation, nSoldierCount) = (march.playerName, march.allianceName, march.relation, march.nSoldierNum);
        (verStartPos, verEndPos) = (march.startDataPos, march.endDataPos);
        nState = march.eventType == MarchType.PURPOSE_TYPE_RETURN ? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN : ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH;
        FindArmy(march.uniqueId);
    }

    /// <summary>
    /// verStartPos keeps its default here, which the row writes as "???", and strArmyUID stays
    /// empty unless FindArmy finds the army.
    /// </summary>
    public RetreatInfoCellData(ArmyPosBase army)
    {
        (strName, playerName, allianceName, verEndPos) = (MainLeftArmyCellData.GetHeroName(army.strGeneralConfigID), army.playerName, army.allianceName, army.Pos);
        // Anyone else's army counts as a stranger, whatever its alliance, so the row doesn't tint
        // it as hostile.
        relation = army.playerName == API.Role.Name ? MarchInfo.Relation.REL_TYPE_MINE : MarchInfo.Relation.REL_TYPE_STRANGER;
        FindArmy(army.strArmyUID);
    }

    public ARMY_DYNAMIC_STATUS GetArmyInfoState() => armyInfo?.GetMoveStatus() ?? nState;

    public void UpdateDataByArmyInfo(ArmyInfo army)
    {
        if (army.strUID != strArmyUID) return;
        armyInfo = army;
        (nSoldierCount, nCanWithdraw, strCityUID) = (army.nSoldiers, army.nCanWithdraw, army.strCityUID);
    }

    void FindArmy(string uid)
    {
        if (API.DataService.Running<ArmyInfoService>() is not { } armies || armies.GetArmyInfoByUID(uid) is not { } army) return;
        // The id must be set first, because UpdateDataByArmyInfo ignores an army with another id.
        strArmyUID = uid;
        UpdateDataByArmyInfo(army);
    }
}

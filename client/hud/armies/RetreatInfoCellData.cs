namespace Ordovan.GameLogic.UI;

/// <summary>A row with an army in the list for the selected tile, march or army.</summary>
public sealed partial class RetreatInfoCellData : IRowAbout
{
    public string strArmyUID = "";
    public string strCityUID = "";

    /// <summary>The name of the hero who leads the army.</summary>
    public string strName = "";

    /// <summary>The picture of the hero who leads the army.</summary>
    public string strPic = "";
    public string playerName = "";
    public string allianceName = "";
    public int nSoldierCount;

    /// <summary>The place where the army started, or its home; (0, 0) if it isn't known.</summary>
    public Vector2 verStartPos;

    /// <summary>The army's target or current place, or the place for which it has a standing order.</summary>
    public Vector2 verEndPos;

    /// <summary>The current activity of a marching army.</summary>
    public ARMY_DYNAMIC_STATUS nState;

    /// <summary>
    /// The position record of an army that stands on the map. Null for a march, and for an army at home.
    /// </summary>
    public ArmyPosBase? Place { get; }

    public MarchInfo.Relation relation;

    /// <summary>The army's own data; null if it isn't one of the player's armies.</summary>
    public ArmyInfo? armyInfo;

    public RetreatInfoCellData(MarchInfo march)
    {
        strArmyUID = march.uniqueId;
        strCityUID = march.strCityUID;
        ShowHero(march.strGeneralConfigID);
        playerName = march.playerName;
        allianceName = march.allianceName;
        relation = march.relation;
        nSoldierCount = march.nSoldierNum;
        verStartPos = march.startDataPos;
        verEndPos = march.endDataPos;
        if (march.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING)
            nState = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_FIGHT;
        else if (march.eventType == MarchType.PURPOSE_TYPE_RETURN)
            nState = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_RETURN;
        else
            nState = ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH;
        FindArmy(march.uniqueId);
    }

    public RetreatInfoCellData(ArmyPosBase army)
    {
        Place = army;
        ShowHero(army.strGeneralConfigID);
        playerName = army.playerName;
        allianceName = army.allianceName;
        verEndPos = army.Pos;
        relation = API.MapRelationTools.GetMarchRelation(army);
        FindArmy(army.strArmyUID);
    }

    /// <summary>
    /// Creates a row for one of the player's armies that is at home, but has a standing order for a place, such as to
    /// defend it when it is attacked.
    /// </summary>
    public RetreatInfoCellData(ArmyInfo army, Vector2 watchedPlace)
    {
        ShowHero(army.Config);
        playerName = API.Role.Name;
        allianceName = API.Role.GuildName;
        relation = MarchInfo.Relation.REL_TYPE_MINE;
        verStartPos = new(army.nReturnX, army.nReturnY);
        verEndPos = watchedPlace;
        FindArmy(army.strUID);
    }

    object IRowAbout.About => Place?.strArmyUID ?? strArmyUID;

    public string StateText =>
        armyInfo?.StateText ?? Place?.StateText ?? API.Text.GetUIString("ArmyDynamicStatus" + (int)nState);

    public ARMY_DYNAMIC_STATUS GetArmyInfoState() => armyInfo?.GetMoveStatus() ?? nState;

    public void UpdateDataByArmyInfo(ArmyInfo army)
    {
        if (army.strUID != strArmyUID)
            return;
        armyInfo = army;
        nSoldierCount = army.nSoldiers;
        strCityUID = army.strCityUID;
    }

    void ShowHero(string id)
    {
        strName = MainLeftArmyCellData.GetHeroName(id);
        strPic = DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(id)?.ImgBg ?? "";
    }

    void FindArmy(string uid)
    {
        if (
            API.DataService.Running<ArmyInfoService>() is not { } armies
            || armies.GetArmyInfoByUID(uid) is not { } army
        )
            return;
        strArmyUID = uid;
        UpdateDataByArmyInfo(army);
    }
}

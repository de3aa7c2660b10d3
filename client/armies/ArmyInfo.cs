namespace Ordovan.GameLogic.Net;

/// <summary>The reason why an army has to rest.</summary>
public enum ARMY_STATIC_STATUS
{
    /// <summary>The army is ready.</summary>
    ARMY_STATIC_STATUS_NULL = 0,

    /// <summary>Not in use: the army is being filled with soldiers.</summary>
    ARMY_STATIC_STATUS_RECRUIT = 1,

    /// <summary>The army is tired.</summary>
    ARMY_STATIC_STATUS_TIRED = 2,

    /// <summary>The army is wounded.</summary>
    ARMY_STATIC_STATUS_HURT = 3,
}

/// <summary>One of the player's armies, or an empty army slot of a city. All times are server times.</summary>
public sealed partial class ArmyInfo
{
    string _strUID = "";
    int _MoveStatus;
    int _Status;
    float _fSpeed;
    int _nFormationID;
    string _strCityUID = "";
    string _strPosCityName = "";
    int _nReturnX;
    int _nReturnY;
    int _nSoldiers;
    int _nSoldiersMax;
    string _generalUID = "";
    int _nCanWithdraw;
    int _nCurPosX;
    int _nCurPosY;
    long _nArmyHurtTime;
    long _nArmyTiredToTime;
    long _ArmyBeginBuildTime;
    long _ArmyFinishBuildTime;
    ARMY_POS _armyPos;
    long _PredictTime;
    int _TradeHouseSrcID;
    int _SingularytyX;
    int _SingularytyY;
    float _SingularityValue;
    int _TradeHouseTalkSrcTradeID;
    int _TradeHouseTalkDstTradeID;
    int _TradeHouseTalkTaskID;
    string _TradeHouseTalkTaskReturnPos = "";
    int _Capacity;
    int _ContainerPos;
    string _Config = "";

    /// <summary>1 while the army is on its way to unlock a region of the city, otherwise 0.</summary>
    public int nOnUnlock;

    public string strUID => _strUID;
    public float Speed => _fSpeed;
    public int nFormationID => _nFormationID;

    /// <summary>The id of the city or fort where the army lives.</summary>
    public string strCityUID => _strCityUID;

    /// <summary>The x coordinate of the army's home.</summary>
    public int nReturnX => _nReturnX;

    /// <summary>The y coordinate of the army's home.</summary>
    public int nReturnY => _nReturnY;
    public int nSoldiers => _nSoldiers;

    /// <summary>The id of the hero who leads the army, or empty if it has no heroes.</summary>
    public string generalUID => _generalUID;

    /// <summary>Whether this is an army, and not an empty slot for one. The server sends both.</summary>
    public bool HasLeader => _generalUID.Length > 0;

    /// <summary>Whether an army that is away can be called home.</summary>
    public bool CanBeCalledHome => _nCanWithdraw == 0;

    /// <summary>
    /// The x coordinate of the army's home, or of the trade house where the fleet is. 0 while it sails to a trade
    /// house.
    /// </summary>
    public int nCurPosX => _nCurPosX;

    /// <summary>
    /// The y coordinate of the army's home, or of the trade house where the fleet is. 0 while it sails to a trade
    /// house.
    /// </summary>
    public int nCurPosY => _nCurPosY;

    /// <summary>The server time at which the army recovers from its wounds.</summary>
    public long ArmyHurtTime => _nArmyHurtTime;

    /// <summary>The server time at which the army is no longer tired.</summary>
    public long ArmyTiredToTime => _nArmyTiredToTime;

    /// <summary>The server time at which the building work ends that the army is helping with.</summary>
    public long ArmyFinishBuildTime => _ArmyFinishBuildTime;

    /// <summary>The kind of place where the army lives, such as a city or a fort.</summary>
    public ARMY_POS ArmyPos => _armyPos;

    /// <summary>
    /// The server time at which the army's march, its work or its wait for another fight ends. 0 if no time is set.
    /// </summary>
    public long PredictTime => _PredictTime;

    /// <summary>The id of the trade house to which the fleet sailed from home, or 0.</summary>
    public int TradeHouseSrcID => _TradeHouseSrcID;

    /// <summary>The id of the trade house that gave the fleet its errand, or 0.</summary>
    public int TradeHouseTalkSrcTradeID => _TradeHouseTalkSrcTradeID;

    /// <summary>The army's position among the armies of its city.</summary>
    public int ContainerPos => _ContainerPos;

    /// <summary>The configuration id of the hero who leads the army, or empty if it has no heroes.</summary>
    public string Config => _Config;

    /// <summary>The heroes in the army, as they are now.</summary>
    public List<General> Heroes => API.DataService.Running<GeneralInfoService>()?.GetGeneralByArmyUID(strUID) ?? [];

    /// <summary>The stamina of the army's most tired hero; -1 if it has no heroes.</summary>
    public float Stamina => Heroes.Select(static hero => hero.nStamina).DefaultIfEmpty(-1).Min();

    /// <summary>The lowest stamina limit among the army's heroes; -1 if it has no heroes.</summary>
    public int MaxStamina => Heroes.Select(static hero => hero.nMaxStamina).DefaultIfEmpty(-1).Min();

    /// <summary>Returns the text key for the kind of place where an army lives.</summary>
    public static string GetHomeName(ARMY_POS home) =>
        home switch
        {
            ARMY_POS.GUILD_BARRACKS => "UIRedeploy34", // "Barracks"
            ARMY_POS.GUILD_FORT => "GuildBuilding_121", // "Fort"
            _ => "DrillGround",
        };

    /// <summary>The name of the city or fort where the army lives, in the player's language.</summary>
    public string strPosCityName => API.ChatDataTool.ProcessBuildName(_strPosCityName);

    /// <summary>
    /// Returns what the army is doing. An army on its way to unlock a region of the city counts as marching.
    /// </summary>
    public ARMY_DYNAMIC_STATUS GetMoveStatus() =>
        nOnUnlock == TableFlag.Yes ? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_MARCH : (ARMY_DYNAMIC_STATUS)_MoveStatus;

    /// <summary>
    /// Whether the army is wounded or tired. If it is both, this is the state that lasts longer. Both states end after
    /// some time, without an update from the server.
    /// </summary>
    public ARMY_STATIC_STATUS Status
    {
        get
        {
            var now = GameTime.GetServerTimestamp;
            var isTired = (_Status & ArmyStatusBits.Tired) != 0 && now < _nArmyTiredToTime;
            if (IsWounded && (!isTired || _nArmyHurtTime >= _nArmyTiredToTime))
                return ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_HURT;
            return isTired ? ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_TIRED : ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL;
        }
    }

    /// <summary>
    /// Whether the army is wounded and can't march. This is also true if it is tired for an even longer time.
    /// </summary>
    public bool IsWounded => (_Status & ArmyStatusBits.Wounded) != 0 && GameTime.GetServerTimestamp < _nArmyHurtTime;

    /// <summary>
    /// Whether the army can't go anywhere. This is the case if it lives in the main city, and the player has lost that
    /// city and not yet chosen a new position for it.
    /// </summary>
    public bool HasNoPlace => strCityUID == API.Role.MainCityUID && !API.Role.IsMainCityExist;

    /// <summary>The position of the army's home as a text.</summary>
    public string HomePlace =>
        HasNoPlace || Island.IsHidden(nReturnX, nReturnY) ? Wording.HiddenPlace : Wording.Place(nReturnX, nReturnY);

    bool LiesInHarbour => IsInHarbour(GetMoveStatus(), PredictTime);

    /// <summary>Whether the army is a trading fleet outside of a harbour.</summary>
    public bool IsAtSea => IsTrading(GetMoveStatus()) && !LiesInHarbour;

    static bool IsTrading(ARMY_DYNAMIC_STATUS status) =>
        status
            is ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_HOME_TO_SRC
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_SRC_TO_DST
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_DST_TO_SRC
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_SRC_TO_DST
                or ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_TRADE_TALK_TASK_DST_TO_SRC;

    /// <summary>
    /// Returns whether a trading fleet is in a harbour. Its status is the same at sea, but there it has an arrival
    /// time.
    /// </summary>
    static bool IsInHarbour(ARMY_DYNAMIC_STATUS status, long predictTime) => predictTime == 0 && IsTrading(status);

    /// <summary>The text that tells what the army is doing.</summary>
    public string MoveText => MoveTextOf(GetMoveStatus(), PredictTime);

    /// <summary>Returns the text that tells what an army is doing.</summary>
    /// <param name="predictTime">The server time at which the army's march or work ends, or 0 if it has no fixed
    /// end.</param>
    public static string MoveTextOf(ARMY_DYNAMIC_STATUS status, long predictTime) =>
        API.Text.GetUIString(IsInHarbour(status, predictTime) ? "Army_InHarbour" : "ArmyDynamicStatus" + (int)status);

    /// <summary>
    /// The text that tells what the army is doing or why it has to rest. Empty if the army is available.
    /// </summary>
    public string StateText
    {
        get
        {
            if (GetMoveStatus() is not ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL)
                return MoveText;
            return Status is ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL
                ? ""
                : API.Text.GetUIString("ArmyStaticStatus" + (int)Status);
        }
    }

    /// <summary>
    /// The server time at which <see cref="StateText"/> changes. If it is unknown, 0 or a time in the past.
    /// </summary>
    public long StateEnds =>
        (GetMoveStatus(), Status) switch
        {
            (ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_BUILD, _) => ArmyFinishBuildTime,
            (not ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL, _) => PredictTime,
            (_, ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_HURT) => ArmyHurtTime,
            (_, ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_TIRED) => ArmyTiredToTime,
            _ => 0,
        };

    /// <summary>Whether the army is at home and not busy.</summary>
    public bool IsAtHome => GetMoveStatus() is ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;

    /// <summary>Reads the data of the army from the server's object.</summary>
    public void SetDate(GameViewObj viewObj)
    {
        viewObj.QueryPropString("UniqueID", ref _strUID);
        viewObj.QueryPropInt("MoveStatus", ref _MoveStatus);
        viewObj.QueryPropInt("Status", ref _Status);
        viewObj.QueryPropFloat("Speed", ref _fSpeed);
        viewObj.QueryPropInt("Formation", ref _nFormationID);
        viewObj.QueryPropString("CityUID", ref _strCityUID);
        viewObj.QueryPropStringW("PosCityName", ref _strPosCityName);
        _strPosCityName = API.UITools.GetCityName(_strPosCityName);
        viewObj.QueryPropInt("ReturnX", ref _nReturnX);
        viewObj.QueryPropInt("ReturnZ", ref _nReturnY);
        viewObj.QueryPropInt("TotalCount", ref _nSoldiers);
        viewObj.QueryPropInt("SoldierCountMax", ref _nSoldiersMax);
        viewObj.QueryPropString("ChiefUID", ref _generalUID);
        viewObj.QueryPropInt("CanWithdraw", ref _nCanWithdraw);
        viewObj.QueryPropInt("CurPosX", ref _nCurPosX);
        viewObj.QueryPropInt("CurPosZ", ref _nCurPosY);
        viewObj.QueryPropInt64("ArmyHurtTime", ref _nArmyHurtTime);
        viewObj.QueryPropInt64("ArmyTiredToTime", ref _nArmyTiredToTime);
        viewObj.QueryPropInt64("BuildTime", ref _ArmyBeginBuildTime);
        viewObj.QueryPropInt64("BuildFinishTime", ref _ArmyFinishBuildTime);
        viewObj.QueryPropInt("IsOnUnlock", ref nOnUnlock);
        var position = 0;
        viewObj.QueryPropInt("ArmyPos", ref position);
        _armyPos = (ARMY_POS)position;
        viewObj.QueryPropInt64("PredictTime", ref _PredictTime);
        viewObj.QueryPropInt("TradeHouseSrcID", ref _TradeHouseSrcID);
        viewObj.QueryPropInt("SingularytyX", ref _SingularytyX);
        viewObj.QueryPropInt("SingularytyZ", ref _SingularytyY);
        viewObj.QueryPropFloat("SingularityValue", ref _SingularityValue);
        viewObj.QueryPropInt("TradeHouseTalkSrcTradeID", ref _TradeHouseTalkSrcTradeID);
        viewObj.QueryPropInt("TradeHouseTalkDstTradeID", ref _TradeHouseTalkDstTradeID);
        viewObj.QueryPropInt("TradeHouseTalkTaskID", ref _TradeHouseTalkTaskID);
        viewObj.QueryPropString("TradeHouseTalkTaskReturnPos", ref _TradeHouseTalkTaskReturnPos);
        viewObj.QueryPropInt("Capacity", ref _Capacity);
        viewObj.QueryPropInt("ContainerPos", ref _ContainerPos);
        viewObj.QueryPropString("Config", ref _Config);
    }
}

/// <summary>The player's armies and empty army slots, as the server sends them.</summary>
public sealed class ArmyInfoDataView() : DataView<ArmyInfo>(DataViewNameDefine.VIEWPORT_ARMY)
{
    protected override void ReadItemData(ArmyInfo item, GameViewObj viewObj, int objIndex) => item.SetDate(viewObj);
}

namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The player's own properties on the server: typed reads, and a callback for whoever shows one. Without a player, and
/// for a property that the server did not send, each read has its own answer.
/// </summary>
public sealed partial class RolePropertyManager
{
    /// <summary>Numbers of the bits in <see cref="GuildRight"/>.</summary>
    public enum EAllianceRight
    {
        GUILD_AUZ_TABLE_MODIFY = 0,
        GUILD_AUZ_ADD_MEMBER = 1,
        GUILD_AUZ_EXPEL_MEMBER = 2,
        GUILD_AUZ_BUILD_GUILD_BUILD = 3,
        GUILD_AUZ_MANAGE_GUILD_BUILD = 4,
        GUILD_AUZ_DESTORY_GUILD_BUILD = 5,
        GUILD_AUZ_GROUP_MANAGER = 6,
        GUILD_AUZ_CHANGE_IDENTITY = 7,
        GUILD_AUZ_CHANGE_SEND_MAIL = 8,
        GUILD_AUZ_CHANGE_MODIFY_NOTICE = 9,
        GUILD_AUZ_HANDLE_RELATIONSHIP = 10,
        GUILD_AUZ_CHANGE_SEND_GROUP_MAIL = 11,
        GUILD_AUZ_DROP_GUILD_GRID = 12,
        GUILD_AUZ_MAX = 13,
    }

    public enum WorldTypeDefine { OldWorld1 = 0, OldWorld2 = 1, NewWorld1 = 2, NewWorld2 = 3, NewWorld3 = 4 }
    public enum AncientEnum { AncientNeutral = 0, AncientChina = 1, AncientRome = 2, AncientEgypt = 3, AncientPersia = 4 }

    public enum LostCityReasonType
    {
        None = -1, LOST_REASON_BE_OCCUPY = 0, LOST_REASON_RUIN = 1, LOST_REASON_MERGE_SERVER = 2, LOST_REASON_LIMIT_REGION = 3, LOST_REASON_SELECT_BORN = 4,
    }

    const string MainCityPosName = "MainCityPos";

    readonly Dictionary<string, HandlerList<Action>> callGroup = [];
    readonly Dictionary<string, Property> mHandlers = [];
    /// <summary>Properties that came or changed while nobody could hear of it.</summary>
    string[] missed = [];
    GameSceneObj? mRoleObj;
    PropertyString? mUniqueId;
    PropertyStringW? mGuildName;

    /// <summary>Whether the player is in the game.</summary>
    public bool Inited => mRoleObj != null;

    /// <summary>Runs when the player is back after a lost connection.</summary>
    public HandlerList<Action> Back { get; } = new();

    public void Init()
    {
        Take();
        SetCreateRoleScene();
        API.Event.Send(EventDefine.On_ROLE_INIT);
    }

    /// <summary>After a reconnect: the player's object is a new one, those who follow it stay.</summary>
    public void Reset()
    {
        Take();
        API.Event.Send(EventDefine.On_ROLE_REST);
    }

    /// <summary>All who keep the player's data are ready: whoever follows a property that came or changed meanwhile hears of it.</summary>
    public void CatchUp()
    {
        var names = missed;
        missed = [];
        foreach (var name in names) CallBundProp(name);
    }

    public void Destroy()
    {
        API.Event.Send(EventDefine.On_ROLE_REMOVE);
        callGroup.Clear();
        Back.Clear();
        missed = [];
        Helper.Net.UnRegistRecvCallBack(NetEventCode.on_object_property_change);
        mRoleObj = null;
    }

    void Take()
    {
        mHandlers.Clear();
        (mUniqueId, mGuildName) = (null, null);
        var before = mRoleObj;
        mRoleObj = Helper.Net.GetCurrentPlayer();
        missed = [.. callGroup.Keys.Where(name => mRoleObj?.Differs(before, name) ?? false)];
        Helper.Net.RegistRecvCallBack(NetEventCode.on_object_property_change, on_object_property_change);
    }

    /// <summary>A role without a province chooses one first.</summary>
    public void SetCreateRoleScene()
    {
        if (IsAlreadyChooseProvince()) return;
        var target = VarStore.CreateVarStore();
        target.AddInt((int)SceneType.CreatScene);
        target.AddInt((int)SceneManager.CreateSceneType.JoinCountry);
        API.Event.Send(EventDefine.Scene_Switch, target);
    }

    // ---------- changes

    /// <summary>Whoever follows before the player is in the game hears of it when he enters.</summary>
    /// <param name="isFirstCall">Runs the action now as well.</param>
    public void BindProp(string name, Action action, bool isFirstCall = false)
    {
        if (!callGroup.TryGetValue(name, out var actions)) callGroup.Add(name, actions = new());
        actions.Add(action);
        if (isFirstCall && Inited) action();
    }

    /// <inheritdoc cref="NetReciveManager.Count"/>
    public int Count => callGroup.Values.Sum(actions => actions.All.Length);

    public void UnBindProp(string name, Action action) => callGroup.GetValueOrDefault(name)?.Remove(action);

    void on_object_property_change(VarStore args)
    {
        // Views and the scene announce their properties the same way.
        if (mRoleObj == null || args.GetUniqueID(0) != mRoleObj.objId) return;
        var name = args.GetString(1);
        mHandlers.GetValueOrDefault(name)?.Update();
        CallBundProp(name);
    }

    void CallBundProp(string name) => callGroup.GetValueOrDefault(name)?.CallAll(action => action());

    // ---------- reading

    int Int(string name, int absent = 0, int? without = null)
    {
        if (mRoleObj == null) return without ?? absent;
        mRoleObj.QueryPropInt(name, ref absent);
        return absent;
    }

    long Int64(string name, long absent = 0, long? without = null)
    {
        if (mRoleObj == null) return without ?? absent;
        mRoleObj.QueryPropInt64(name, ref absent);
        return absent;
    }

    double Double(string name)
    {
        var value = 0.0;
        mRoleObj?.QueryPropDouble(name, ref value);
        return value;
    }

    float Float(string name)
    {
        var value = 0f;
        mRoleObj?.QueryPropFloat(name, ref value);
        return value;
    }

    string Text(string name)
    {
        var value = "";
        mRoleObj?.QueryPropString(name, ref value);
        return value;
    }

    string Wide(string name)
    {
        var value = "";
        mRoleObj?.QueryPropStringW(name, ref value);
        return value;
    }

    public int QueryPropInt(string name) => Int(name, -1);

    // ---------- what takes more than a read

    // Asked for in every list: read once, and again when the server changes them.
    public string UniqueId => mRoleObj == null ? "" : (mUniqueId ??= new(mRoleObj, UID, mHandlers)).value;
    public string GuildName => mRoleObj == null ? "" : (mGuildName ??= new(mRoleObj, GUILDNAME, mHandlers)).value;

    /// <summary>Set by those who know the player's cities; they bind to "MainCityPos".</summary>
    public IntVector2 MainCityPos { get; private set; } = IntVector2.NONE;
    public IntVector2 OldMainCityPos { get; private set; } = IntVector2.NONE;

    public void SetMainCityPos(int x, int y)
    {
        var position = new IntVector2(x, y);
        if (position == MainCityPos) return;
        (OldMainCityPos, MainCityPos) = (MainCityPos, position);
        CallBundProp(MainCityPosName);
    }

    public string MainCityUID =>
        !API.DataService.StateRunning<CityInfoService>() ? "" : API.DataService.Get<CityInfoService>()?.MainCity?.strUID ?? Text(MAINCITYUID);

    public bool IsAlreadyChooseProvince() => FirstLoginFlag == 0;

    public bool HasGuildRight(EAllianceRight right) => GuildName.Length > 0 && (GuildRight & 1 << (int)right) != 0;

    /// <summary>Whether the player manages his alliance in any way.</summary>
    public bool GuildOperator => HasGuildRight(EAllianceRight.GUILD_AUZ_EXPEL_MEMBER) || HasGuildRight(EAllianceRight.GUILD_AUZ_GROUP_MANAGER)
        || HasGuildRight(EAllianceRight.GUILD_AUZ_CHANGE_IDENTITY) || GuildPosition > 0;

    /// <summary>The name of the file that holds the tables of the player's world.</summary>
    public string WorldIndex(string name) => IWorldFile.NameIn(WorldType, name);

    /// <summary>The provinces open to new players: the first number of each pair.</summary>
    public List<int> NoviceRegion =>
    [
        .. CreateRoleCountryNew.Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(pair => pair.Split(',', StringSplitOptions.RemoveEmptyEntries))
            .Where(pair => pair.Length > 1).Select(pair => Tolerant.Int(pair[0])).Distinct(),
    ];

    /// <summary>Whether the main city lies in the wilderness outside the old nations.</summary>
    public bool NomadicFlag
    {
        get
        {
            var province = WorldMapManager.GetRegionProvinceId(WorldMapManager.GetAreaId(MainCityPos.x, MainCityPos.y));
            if (API.Serial.GetXmlSerializer<AncientCountrySerializer>() is not { } countries) return false;
            countries.GetLandType(province, out var lands);
            return lands.Contains(LandType.NotOldNation_Wild);
        }
    }
}

namespace Ordovan.GameLogic.Manager;

/// <summary>
/// The player's properties on the server, with typed getters and callbacks for changes. If there is no player, or the
/// server didn't send the property, each getter has its own default.
/// </summary>
public sealed partial class RolePropertyManager
{
    /// <summary>The types of worlds. <see cref="WorldTypes"/> says in which eras a world reaches them.</summary>
    public enum WorldTypeDefine
    {
        OldWorld1 = 0,
        OldWorld2 = 1,
        NewWorld1 = 2,
        NewWorld2 = 3,
        NewWorld3 = 4,
    }

    readonly Dictionary<string, HandlerList<Action>> callGroup = [];
    readonly Dictionary<string, Property> mHandlers = [];

    /// <summary>
    /// The names of properties that were added or changed while their listeners couldn't be notified yet.
    /// </summary>
    string[] missedChanges = [];

    GameSceneObj? mRoleObj;
    PropertyString? mUniqueId;
    PropertyStringW? mGuildName;

    /// <summary>Whether the player is in the game.</summary>
    public bool Inited => mRoleObj != null;

    /// <summary>Raised when the player is back in the game after a lost connection.</summary>
    public Signal Back { get; } = new();

    /// <summary>
    /// Reads the player's own object when they enter the game. Opens the choice of a province if they don't have one
    /// yet.
    /// </summary>
    public void Init()
    {
        UpdateRole();
        SetCreateRoleScene();
        API.Event.Send(EventDefine.On_ROLE_INIT);
    }

    /// <summary>Switches to the new player object after a reconnect. The listeners stay registered.</summary>
    public void Reset()
    {
        UpdateRole();
        API.Event.Send(EventDefine.On_ROLE_REST);
    }

    /// <summary>
    /// Notifies the listeners of properties that changed during a login or reconnect. Called when all services with
    /// player data are ready.
    /// </summary>
    public void CatchUp()
    {
        var names = missedChanges;
        missedChanges = [];
        foreach (var name in names)
            CallBundProp(name);
    }

    /// <summary>Forgets the player, and removes all actions that follow their properties.</summary>
    public void Destroy()
    {
        API.Event.Send(EventDefine.On_ROLE_REMOVE);
        callGroup.Clear();
        Back.Clear();
        missedChanges = [];
        Helper.Net.UnRegistRecvCallBack(NetEventCode.on_object_property_change);
        mRoleObj = null;
    }

    void UpdateRole()
    {
        mHandlers.Clear();
        mUniqueId = null;
        mGuildName = null;
        var oldRole = mRoleObj;
        mRoleObj = Helper.Net.GetCurrentPlayer();
        missedChanges = [.. callGroup.Keys.Where(name => mRoleObj?.Differs(oldRole, name) ?? false)];
        Helper.Net.RegistRecvCallBack(NetEventCode.on_object_property_change, on_object_property_change);
    }

    /// <summary>Opens the choice of a province if the player doesn't have one yet.</summary>
    public void SetCreateRoleScene()
    {
        if (IsAlreadyChooseProvince())
            return;
        API.Event.Send(
            EventDefine.Scene_Switch,
            VarStores.Of(SceneType.CreatScene, SceneManager.CreateSceneType.JoinCountry)
        );
    }

    // ---------- changes

    /// <summary>
    /// Calls the action whenever the property changes. If the player isn't in the game yet, it is also called when they
    /// enter.
    /// </summary>
    /// <param name="isFirstCall">Whether to call the action now as well, if the player is in the game.</param>
    public void BindProp(string name, Action action, bool isFirstCall = false)
    {
        if (!callGroup.TryGetValue(name, out var actions))
            callGroup.Add(name, actions = new());
        actions.Add(action);
        if (isFirstCall && Inited)
            action();
    }

    /// <summary>
    /// The total number of registered actions. Tests use it to check that closed panels leave none behind.
    /// </summary>
    public int Count => callGroup.Values.Sum(actions => actions.All.Length);

    public void UnBindProp(string name, Action action) => callGroup.GetValueOrDefault(name)?.Remove(action);

    void on_object_property_change(VarStore args)
    {
        // Ignore the properties of views and of the scene, which are announced in the same way.
        if (mRoleObj == null || args.GetUniqueID(0) != mRoleObj.objId)
            return;
        var name = args.GetString(1);
        mHandlers.GetValueOrDefault(name)?.Update();
        CallBundProp(name);
    }

    void CallBundProp(string name) => callGroup.GetValueOrDefault(name)?.CallAll(action => action());

    // ---------- reading

    /// <summary>Returns a property of the player that is a whole number.</summary>
    /// <param name="defaultValue">The value if the server didn't send the property.</param>
    /// <param name="withoutPlayer">The value if the player isn't in the game, or null for the default value.</param>
    int Int(string name, int defaultValue = 0, int? withoutPlayer = null)
    {
        if (mRoleObj == null)
            return withoutPlayer ?? defaultValue;
        mRoleObj.QueryPropInt(name, ref defaultValue);
        return defaultValue;
    }

    bool IsSet(string flag) => Int(flag) == 1;

    long Int64(string name, long defaultValue = 0, long? withoutPlayer = null)
    {
        if (mRoleObj == null)
            return withoutPlayer ?? defaultValue;
        mRoleObj.QueryPropInt64(name, ref defaultValue);
        return defaultValue;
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

    string WideText(string name)
    {
        var value = "";
        mRoleObj?.QueryPropStringW(name, ref value);
        return value;
    }

    /// <summary>Returns a property of the player that is a whole number, or -1 if it is unknown.</summary>
    public int QueryPropInt(string name) => Int(name, defaultValue: -1);

    // ---------- cached and derived values

    // Lists read these two all the time, so they are cached until the server changes them.
    public string UniqueId => mRoleObj == null ? "" : (mUniqueId ??= new(mRoleObj, UID, mHandlers)).value;
    public string GuildName => mRoleObj == null ? "" : (mGuildName ??= new(mRoleObj, GUILDNAME, mHandlers)).value;

    /// <summary>
    /// The position of the player's main city. It isn't a property of the server, but set by the client when it knows
    /// the cities. To follow its changes, use <see cref="MAINCITYPOS"/>.
    /// </summary>
    public IntVector2 MainCityPos { get; private set; } = IntVector2.NONE;

    /// <summary>The position of the player's main city before its last change.</summary>
    public IntVector2 OldMainCityPos { get; private set; } = IntVector2.NONE;

    /// <summary>Sets the position of the main city, and notifies the listeners if it has changed.</summary>
    public void SetMainCityPos(int x, int y)
    {
        var position = new IntVector2(x, y);
        if (position == MainCityPos)
            return;
        OldMainCityPos = MainCityPos;
        MainCityPos = position;
        CallBundProp(MAINCITYPOS);
    }

    /// <summary>The uid of the player's main city. Empty as long as they aren't in the game.</summary>
    public string MainCityUID =>
        API.DataService.Running<CityInfoService>() is { } cities ? cities.MainCity?.strUID ?? Text(MAINCITYUID) : "";

    /// <summary>Returns whether the player has a province. False as long as they aren't in the game.</summary>
    public bool IsAlreadyChooseProvince() => FirstLoginFlag == 0;

    /// <summary>Returns whether the player has this right in their alliance. False without an alliance.</summary>
    public bool HasGuildRight(EAllianceRight right) => GuildName.Length > 0 && OfficeRights.Has(GuildRight, right);

    /// <summary>Returns the name of the table file for the player's world.</summary>
    public string WorldIndex(string name) => IWorldFile.NameIn(WorldType, name);

    /// <summary>
    /// The numbers of the old nations that the player can join. They are the first number of each pair in <see
    /// cref="CreateRoleCountryNew"/>.
    /// </summary>
    public List<int> NoviceRegion =>
        [
            .. CreateRoleCountryNew
                .Split(';', StringSplitOptions.RemoveEmptyEntries)
                .Select(pair => pair.Split(',', StringSplitOptions.RemoveEmptyEntries))
                .Where(pair => pair.Length > 1)
                .Select(pair => Tolerant.Int(pair[0]))
                .Distinct(),
        ];

    /// <summary>Whether the main city is in wild land, in a world without old nations.</summary>
    public bool NomadicFlag =>
        WorldRegionService
            .GetLandTypes(WorldMapManager.ProvinceAt(MainCityPos.x, MainCityPos.y))
            .Contains(LandType.NotOldNation_Wild);
}

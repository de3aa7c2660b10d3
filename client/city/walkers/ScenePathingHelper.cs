namespace Ordovan.Logic.InnerCity;

/// <summary>The people and armies in the scene of the city. A table says who they are and where they stand.</summary>
public sealed partial class ScenePathingHelper
{
    const string PathsFile = "scenes/ScenePoint";
    const float HalfWidth = 0.32f;

    /// <summary>The ID of the man who trains heroes.</summary>
    const int Trainer = 30023;

    /// <summary>The ID of the guide to the ruins in the main city.</summary>
    const int RuinsGuide = 30025;

    /// <summary>The ID of the guide to the ruins in a branch city.</summary>
    const int RuinsGuideOfBranch = 30026;

    readonly Subscriptions subscriptions = new();

    /// <summary>The beginning of the object's name, and its class, for each kind of person in the table.</summary>
    static readonly Dictionary<string, (string Prefix, Type Class)> kinds = new()
    {
        [NpcSerializer.NPCTYPE_TASKNPC] = ("TaskNpc_", typeof(TaskObject)),
        [NpcSerializer.NPCTYPE_UNLOCKAREA] = ("UnLockNpc_", typeof(UnLockObject)),
        [NpcSerializer.NPCTYPE_CHALLENGENPC] = ("Challenge_", typeof(ChallengeObject)),
        [NpcSerializer.NPCTYPE_COMMONNPC] = ("CommonNpc_", typeof(CommonObject)),
        [NpcSerializer.NPCTYPE_BUILDNPC] = ("BuildNpc_", typeof(BuildObject)),
        [NpcSerializer.NPCTYPE_BATTLEARENA] = ("BattleArena_", typeof(BattleArenaObject)),
        [NpcSerializer.NPCTYPE_TRAINGENERAL] = ("TrainGeneral_", typeof(TrainGeneralObject)),
        [NpcSerializer.NPCTYPE_FORMATIONNPC] = ("Formation_", typeof(FormationObject)),
        [NpcSerializer.NPCTYPE_TRANFERNPC] = ("TransferNpc_", typeof(TransferObject)),
        ["BattlefieldGuideNpc"] = ("RuinsBattle_", typeof(RuinsBattleObject)),
    };

    readonly Dictionary<string, DictionaryEx<int, PathingObject>> Npclist = [];

    /// <summary>People who were requested before the city was loaded.</summary>
    readonly Dictionary<int, VarStore?> mCacheCreater = [];

    /// <summary>People outside the first view. They are created after those who are in it.</summary>
    readonly Dictionary<int, VarStore?> WaitLoding = [];

    ScenePointList? scenePointArray;
    SceneObject? mNpcRoot;
    VirtualCityObject? cityObject;
    Rect mCameraRect;
    bool bInit;
    bool bMaincity;
    bool bCanCreat;

    static NpcSerializer? Table => API.Serial.GetCityStyleSerializer<NpcSerializer>();
    int CityType => BuildingKinds.CityType(inBranch: !bMaincity);

    // ---------- lifecycle

    /// <param name="rect">The area that the camera shows first.</param>
    public void Init(bool ismain, Rect rect)
    {
        bMaincity = ismain;
        mCameraRect = rect;
        ResetMainCityData();
        scenePointArray ??= Helper.Asset.LoadAsset<TextAsset>(PathsFile) is { } file
            ? ScenePointList.Read(file.Text)
            : new();
        mNpcRoot = new SceneObject("Npc");
        bInit = true;
        StartCreat();
    }

    /// <summary>Switches to the server's latest data about the city, if there is any.</summary>
    public void ResetMainCityData() => cityObject = BuildingWindows.Data?.GetVirtualCityObject() ?? cityObject;

    void StartCreat()
    {
        bCanCreat = true;
        foreach (var (id, args) in mCacheCreater)
            CreateOrQueue(Table?.GetNpcInfo(id), args);
        mCacheCreater.Clear();
        CreateAll(Table?.GetTaskNpcs(CityType).Values);
        StartArmies();
        CreateAll(Table?.GetCommonNpcs(CityType).Values);
        CreateAll(Table?.GetBattleNpc(CityType).Values);
        if (bMaincity)
            CreateSingle(Trainer);
        CreateSingle(bMaincity ? RuinsGuide : RuinsGuideOfBranch);
        subscriptions.Listen(EventDefine.OnDailyAffairsRecordChange, _ => HookTask());
    }

    /// <summary>
    /// Creates the people outside the first view. Called after those in the first view have been created.
    /// </summary>
    public void CreatOutVisual()
    {
        foreach (var (id, args) in WaitLoding)
            CreatNpcObject(id, args);
        WaitLoding.Clear();
        API.NextFrame.Next(NextExecute);
    }

    void NextExecute(VarStore? varStore)
    {
        API.Event.Send(EventDefine.OnInnerNpcLoadComplete);
        HookTask();
    }

    public void Destroy()
    {
        subscriptions.End();
        foreach (var group in Npclist.Values)
        foreach (var walker in group.Values)
            if (walker.Alive)
                walker.OnRemove();
        Npclist.Clear();
        ClearLines();
        mCacheCreater.Clear();
        WaitLoding.Clear();
        API.NextFrame.Remove(NextExecute);
        EngineObject.Destroy(mNpcRoot);
        mNpcRoot = null;
        bInit = false;
        bCanCreat = false;
    }

    // ---------- lookups

    public NpcInfo? GetNpcInfo(int npcID) => Table?.GetNpcInfo(npcID);

    /// <summary>
    /// Returns where a person first appears, or the middle of the scene if the table has no place for them.
    /// </summary>
    public Vector3 GetNpcBronPosition(int mNpcID) =>
        GetNpcInfo(mNpcID) is { } row
            ? scenePointArray?.GetPointData(row.BronAreaID, row.BronPointID)?.Position ?? default
            : default;

    /// <summary>Returns a person in the city, or null if they aren't there.</summary>
    /// <param name="script">The kind of person, from the column Script of the table Npc.</param>
    public PathingObject? GetPathingObject(string script, int id) =>
        bInit && Npclist.GetValueOrDefault(script)?.GetValueOrDefault(id) is { Alive: true } walker ? walker : null;

    /// <summary>All people and armies that are shown in the city.</summary>
    public IEnumerable<PathingObject> Walkers =>
        Npclist.Values.SelectMany(group => group.Values).Where(walker => walker.Alive);

    // ---------- creating and removing

    /// <param name="varStore">Further data for this kind of person, see <see cref="PathingObject.Arguments"/>.</param>
    public void CreatNpcObject(int NpcID, VarStore? varStore)
    {
        if (!bCanCreat)
            mCacheCreater.TryAdd(NpcID, varStore);
        else if (GetNpcInfo(NpcID) is { } row)
            CreatNpcObject(row, varStore);
    }

    /// <summary>Removes a person from the city. They can be created again later.</summary>
    public void RemoveNpcObject(int NpcID)
    {
        mCacheCreater.Remove(NpcID);
        WaitLoding.Remove(NpcID);
        if (!bInit || GetNpcInfo(NpcID) is not { } row)
            return;
        if (Npclist.GetValueOrDefault(row.Script) is not { } group || group.GetValueOrDefault(NpcID) is not { } walker)
            return;
        group.Remove(NpcID);
        if (!walker.Alive)
            return;
        walker.OnRemove();
        EngineObject.Destroy(walker.Owner);
    }

    void CreateAll(IEnumerable<NpcInfo>? rows)
    {
        foreach (var row in rows ?? [])
            if (row.ImmediatelyCreate)
                CreateOrQueue(row, args: null);
    }

    void CreateSingle(int id)
    {
        if (GetNpcInfo(id) is { ImmediatelyCreate: true } row)
            CreateOrQueue(row, args: null);
    }

    /// <summary>Creates a person, or queues them if the camera doesn't show them at first.</summary>
    void CreateOrQueue(NpcInfo? row, VarStore? args)
    {
        if (row is null || GetStart(row, GetPaths(row, args)) is not { } start)
            return;
        if (InVisual(start.Position))
            CreatNpcObject(row, args);
        else
            WaitLoding.TryAdd(row.NpcID, args);
    }

    /// <summary>
    /// Returns a person's paths. If the person belongs to a building or a region, the paths are relative to its
    /// position, which is among the arguments.
    /// </summary>
    AreaPointList? GetPaths(NpcInfo row, VarStore? extraArguments)
    {
        var paths = scenePointArray?.GetAreaList(row.BronAreaID);
        if (row.Script is not (NpcSerializer.NPCTYPE_BUILDNPC or NpcSerializer.NPCTYPE_UNLOCKAREA))
            return paths;
        return extraArguments?.Get<PlaceOfPerson?>() is { } place ? paths?.MoveBy(place.Position) : paths;
    }

    static ScenePointData? GetStart(NpcInfo row, AreaPointList? paths)
    {
        var start = paths?.GetPointData(row.BronPointID);
        if (start is null)
            LogHelper.LogWarning("Can't find ScenePointData, this npc id", row.NpcID);
        return start;
    }

    /// <summary>Returns whether a person at this position is in the area that the camera shows first.</summary>
    bool InVisual(Vector3 position) =>
        position.X + HalfWidth >= mCameraRect.X
        && position.X - HalfWidth <= mCameraRect.X + mCameraRect.Width
        && position.Y + HalfWidth >= mCameraRect.Y
        && position.Y - HalfWidth <= mCameraRect.Y + mCameraRect.Height;

    /// <summary>Adds a person to the city, unless they are already there or the table has no place for them.</summary>
    void CreatNpcObject(NpcInfo row, VarStore? extraArguments)
    {
        if (mNpcRoot is null || !kinds.TryGetValue(row.Script, out var kind))
            return;
        var paths = GetPaths(row, extraArguments);
        if (GetStart(row, paths) is not { } start)
            return;
        if (GetPathingObject(row.Script, row.NpcID) is not null)
            return;
        var model = kind.Class.IsSubclassOf(typeof(AssembleObject)) ? null : CreateModel(row.Model);
        var walker = (PathingObject)new SceneObject(kind.Prefix + row.NpcID, mNpcRoot.Transform).Add(kind.Class);
        Keep(row, walker);
        walker.Init(
            VarStores.Of(new PathingObject.Arguments(start, paths, row, model, extraArguments?.Get<object?>()))
        );
    }

    void Keep(NpcInfo row, PathingObject walker)
    {
        Npclist.TryAdd(row.Script, []);
        Npclist[row.Script][row.NpcID] = walker;
    }

    static SceneObject? CreateModel(string model) => API.GlobalPool.PopPool(model)?.PopItem();
}

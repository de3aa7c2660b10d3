namespace Ordovan.GameLogic.Manager;

/// <summary>Called with the buffs or effects of the object that was asked about.</summary>
public delegate void OnCreateCallBack(string uid, BuffObject buffs);

/// <summary>
/// Access to the tables of buffs and effects. It also asks the server which of them a player, city, army or hero has.
/// </summary>
public sealed class BuffSystem
{
    const string CityPropPack_ArmySpeedMul = BonusNames.ArmySpeed;

    readonly Subscriptions subscriptions = new();

    // The callbacks that wait for an answer, and the known buffs. The keys are ids of players, cities, armies and
    // heroes.
    readonly Dictionary<string, List<OnCreateCallBack>> callbacks = [];
    readonly Dictionary<string, BuffObject> objects = [];

    /// <summary>
    /// Raised with the id of a player or a city when their buffs have changed. A <see cref="BuffObject"/> that the
    /// client knows has been updated by then.
    /// </summary>
    public Signal<string> Changed { get; } = new();

    // ---------- start and end

    /// <summary>
    /// Forgets all known buffs, because they can be outdated or belong to another player. Also loads the tables of
    /// buffs, so that the first march doesn't have to wait for them.
    /// </summary>
    public void Init()
    {
        callbacks.Clear();
        objects.Clear();
        LoadTable<EffectTypeSerializer>();
        LoadTable<BufferSerializer>();
        LoadTable<ClimateBuffSerializer>();
        LoadTable<TerrainBuffSerializer>();
        LoadTable<CityPropPackSerializer>();
        subscriptions.End();
        subscriptions.Receive<BuffList>(S2C_BUFF_SUBMSG.SC_SUB_QUERY_BUFFER, OnAnswer);
        subscriptions.Receive<BuffList>(S2C_BUFF_SUBMSG.ON_UPDATE_BUFF, OnBuffSyn);

        static void LoadTable<T>()
            where T : Serializer, ITableFile => API.Serial.GetSerializerAsync<T>(static (_, _, _) => { });
    }

    public void Reset()
    {
        Destroy();
        Init();
    }

    public void Destroy()
    {
        subscriptions.End();
        foreach (var buffs in objects.Values)
            buffs.Destroy();
        objects.Clear();
        callbacks.Clear();
    }

    // ---------- tables

    public BufferInfo? GetBufferInfo(string buffId) =>
        Table<BufferSerializer>(nameof(GetBufferInfo))?.GetBufferInfo(buffId);

    public EffectTypeInfo? GetEffectTypeInfo(int effectId) =>
        Table<EffectTypeSerializer>(nameof(GetEffectTypeInfo))?.GetEffectTypeInfo(effectId);

    /// <summary>Returns a pack of bonuses from the table CityPropPack.</summary>
    public CityPropPackInfo? GetPackInfo(int packId) =>
        Table<CityPropPackSerializer>(nameof(GetPackInfo))?.GetPackInfo(packId);

    public TerrainBuffInfo? GetTerrainBuffInfo(int terrain) =>
        Table<TerrainBuffSerializer>(nameof(GetTerrainBuffInfo))?.GetTerrainBuffInfo(terrain);

    public ClimateBuffInfo? GetClimateBuff(int climate) =>
        Table<ClimateBuffSerializer>(nameof(GetClimateBuff))?.GetClimateBuff(climate);

    /// <summary>Returns the bonus to marching speed in ten thousandths.</summary>
    public float GetArmySpeedMul(CityPropPackInfo pack) =>
        pack.PropList.Find(static bonus => bonus.PropName == CityPropPack_ArmySpeedMul)?.PropVaule ?? 0;

    /// <summary>Returns a table. If it isn't loaded, logs an error and returns null.</summary>
    /// <param name="lookup">The name of the calling method, for the log.</param>
    static T? Table<T>(string lookup)
        where T : Serializer, ITableFile
    {
        var table = Tables.Get<T>();
        if (table is null)
            LogHelper.LogError(typeof(T).Name, " is NULL at BuffSystem.", lookup, "()");
        return table;
    }

    // ---------- requests

    public bool QueryRoleBuff(string uid, QUERYTYPE type, OnCreateCallBack? callback) =>
        Query(uid, EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_PLAYER, type, callback);

    /// <summary>
    /// Asks the server for the buffs or effects on a city. Returns false if the request couldn't be sent.
    /// </summary>
    public bool QueryCityBuff(string uid, QUERYTYPE type, OnCreateCallBack? callback) =>
        Query(uid, EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_CITY, type, callback);

    /// <summary>
    /// Asks the server for the buffs or effects on an object, and calls the callback with the answer. Returns false if
    /// the request couldn't be sent.
    /// </summary>
    bool Query(string uid, EFFECT_OBJECT_TYPE kind, QUERYTYPE type, OnCreateCallBack? callback)
    {
        AddCallBack(uid, callback);
        return QueryBuff(uid, kind, type);
    }

    /// <summary>Calls the callback when the server's next answer about this object arrives.</summary>
    void AddCallBack(string uid, OnCreateCallBack? callback)
    {
        if (string.IsNullOrEmpty(uid) || callback is null)
            return;
        if (!callbacks.TryGetValue(uid, out var waitingCallbacks))
            callbacks.Add(uid, waitingCallbacks = []);
        waitingCallbacks.Add(callback);
    }

    /// <summary>
    /// Sends the server the question about an object's buffs or effects. Returns false if it couldn't be sent.
    /// </summary>
    bool QueryBuff(string uid, EFFECT_OBJECT_TYPE kind, QUERYTYPE type) =>
        !string.IsNullOrEmpty(uid)
        && Helper.Net.Send(
            C2S_BUFF_SUBMSG.CS_SUB_QUERY_BUFFER,
            new BuffQuestion
            {
                Target = uid,
                Kind = kind,
                Form = type,
            }
        );

    void OnBuffSyn(BuffList update)
    {
        objects.GetValueOrDefault(update.Target)?.SetData(update);
        Changed.Raise(update.Target);
    }

    /// <summary>
    /// Passes the server's answer to all callbacks that wait for it, including those that are added while others run.
    /// </summary>
    void OnAnswer(BuffList answer)
    {
        var uid = answer.Target;
        if (!objects.TryGetValue(uid, out var buffs))
            objects.Add(uid, buffs = new(uid));
        buffs.SetData(answer);
        if (!callbacks.TryGetValue(uid, out var waitingCallbacks))
            return;
        for (var i = 0; i < waitingCallbacks.Count; i++)
            waitingCallbacks[i](uid, buffs);
        callbacks.Remove(uid);
    }

    // ---------- not in use

    public bool QueryArmyBuff(string uid, QUERYTYPE type, OnCreateCallBack? callback) =>
        Query(uid, EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_ARMY, type, callback);

    public bool QueryHeroBuff(string uid, QUERYTYPE type, OnCreateCallBack? callback) =>
        Query(uid, EFFECT_OBJECT_TYPE.EFFECT_OBJECT_TYPE_HERO, type, callback);
}

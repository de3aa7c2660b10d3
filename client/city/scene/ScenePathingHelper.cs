/*
 * Turns rows of the city style's NPC table into walkers under one root object, and keeps them in a
 * dictionary by script and ID. Init makes the root and the walkers whose rows ask for immediate
 * creation; others are added or removed later by ID. Without the root no walker is created, so
 * calls before Init or after Destroy add nothing.
 */
namespace Ordovan.Logic.InnerCity;

/// <summary>Brings the people of the city's table into the scene, and finds them again.</summary>
public sealed class ScenePathingHelper
{
    const string Ways = "scenes/ScenePoint";

    /// <summary>By the kind that a row names. Rows of other kinds wait for their features.</summary>
    static readonly Dictionary<string, (string Prefix, Type Class)> kinds = new()
    {
        [NpcSerializer.NPCTYPE_COMMONNPC] = ("CommonNpc_", typeof(CommonObject)),
        [NpcSerializer.NPCTYPE_BUILDNPC] = ("BuildNpc_", typeof(BuildObject)),
    };

    readonly Dictionary<(string Script, int NpcID), PathingObject> Npclist = [];
    ScenePointList? scenePointArray;
    SceneObject? mNpcRoot;

    static NpcSerializer? Table => API.Serial.GetCityStyleSerializer<NpcSerializer>();

    public void Init(bool ismain)
    {
        // Destroy keeps these points, so a later Init doesn't load them again.
        scenePointArray ??= Helper.Asset.LoadAsset<TextAsset>(Ways) is { } file ? ScenePointList.Read(file.Text) : new();
        mNpcRoot = new SceneObject("Npc");
        foreach (var row in Table?.GetCommonNpcs(ismain ? 0 : 1).Values ?? Enumerable.Empty<NpcInfo>())
            if (row.ImmediatelyCreate) CreatNpcObject(row);
    }

    public void Destroy()
    {
        foreach (var walker in Npclist.Values)
            if (walker.Alive) walker.OnRemove();
        Npclist.Clear();
        EngineObject.Destroy(mNpcRoot);
        mNpcRoot = null;
    }

    public NpcInfo? GetNpcInfo(int npcID) => Table?.GetNpcInfo(npcID);
    /// <summary>
    /// An entry can outlive its walker, so a dead one counts as not found.
    /// </summary>
    public PathingObject? GetPathingObject(string script, int id) => Npclist.GetValueOrDefault((script, id)) is { Alive: true } walker ? walker : null;
    /// <summary>
    /// An unknown ID or point gives (0, 0, 0), which callers can't tell from a real point there.
    /// </summary>
    public Vector3 GetNpcBronPosition(int mNpcID) => GetNpcInfo(mNpcID) is { } row ? scenePointArray?.GetPointData(row.BronAreaID, row.BronPointID)?.Position ?? default : default;

    public void CreatNpcObject(int NpcID)
    {
        if (GetNpcInfo(NpcID) is { } row) CreatNpcObject(row);
    }

    public void RemoveNpcObject(int NpcID)
    {
        // The entry goes even if the walker is already dead, which frees its key for
        // CreatNpcObject.
        if (GetNpcInfo(NpcID) is not { } row || !Npclist.Remove((row.Script, NpcID), out var walker) || !walker.Alive) return;
        walker.OnRemove();
        EngineObject.Destroy(walker.Owner);
    }

    void CreatNpcObject(NpcInfo row)
    {
        // Checked before anything is built, because Npclist.Add would throw on a second walker
        // with the same key.
        if (mNpcRoot is null || !kinds.TryGetValue(row.Script, out var kind) || Npclist.ContainsKey((row.Script, row.NpcID))) return;
        if (scenePointArray?.GetPointData(row.BronAreaID, row.BronPointID) is not { } start)
        {
            LogHelper.LogWarning("Can't find ScenePointData, this npc id", row.NpcID);
            return;
        }
        var walker = (PathingObject)new SceneObject(kind.Prefix + row.NpcID, mNpcRoot.Transform).Add(kind.Class);
        walker.Init(VarStores.Of(start, scenePointArray.GetAreaList(row.BronAreaID), row, API.GlobalPool.PopPool(row.Model)?.PopItem()));
        Npclist.Add((row.Script, row.NpcID), walker);
    }
}

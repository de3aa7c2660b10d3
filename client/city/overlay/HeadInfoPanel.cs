namespace Ordovan.GameLogic.UI;

/// <summary>
/// The layer with everything that floats over the city: the signs above buildings and people, and numbers that fly up.
/// </summary>
[Layout("HeadInfoPanel")]
public sealed class HeadInfoPanel : IPanel
{
    /// <summary>The event for the button that finishes a building's work for free. Value: its plot.</summary>
    public const int OnClickFree = 1001;

    /// <summary>The event for the button that speeds up a building's work. Value: the building's plot.</summary>
    public const int OnClickSpeedUp = 10003;

    /// <summary>
    /// The event for a click on a person's sign. Values: the <see cref="CharacterType"/>, the person's ID.
    /// </summary>
    public const int OnClickCharacterHead = 10004;

    [Child("Root")]
    SceneObject mRoot = null!;

    [Child("FlyEffectPool")]
    SceneObject mEffectPoolRoot = null!;

    [Child("FlyEffectPool/NumText")]
    NumText mTempText = null!;

    readonly Dictionary<(BuildUintType Kind, int Key), BaseHeadItem> mHeadItemDic = [];
    readonly List<FlowNumText> EffectPools = [];
    readonly List<FlowNumText> UseEffectPools = [];
    FlowNumTextData numTextData = new();

    public HeadInfoPanel() => OnImmediatelyDestroy = false;

    public override void OnStart()
    {
        base.OnStart();
        if (
            API.Text.GetGameConfigString("RedifSoldierEffect").Split(',', StringSplitOptions.RemoveEmptyEntries)
            is [var height, var maxExtraHeight, var prefix, var symbol, var growsFirst]
        )
            numTextData = new(
                Tolerant.Float(height),
                Tolerant.Float(maxExtraHeight),
                prefix,
                Tolerant.Bool(symbol),
                Tolerant.Bool(growsFirst)
            );
    }

    /// <summary>Shows the sign above a building, or updates it.</summary>
    public void AddBuildHeadInfo(BuildUnit unit, BuildingSign content)
    {
        var arguments = VarStores.Of(content);
        // The picture of a building gets higher with its level.
        var middle = new Vector3(0, unit.GetSpriteHeight() / MainCityScene.PixelsPerUnit / 2, 0);
        var offset =
            middle + (BuildingWindows.Data?.GetBuildInfo((int)unit.GetBuildType())?.BuildHeadOffset ?? default);
        if (FindSign<BuildHeadItem>(BuildUintType.Build, content.Plot) is { } item)
        {
            item.Init(Canvas, unit.Transform, offset);
            item.OnShow(arguments);
            return;
        }
        if (CreatBaseItem<BuildHeadItem>(GlobalPoolManager.BuildHeadItem) is not { } sign)
            return;
        sign.Owner.Name = "BuildHeadItem_" + content.Plot;
        sign.Active(true);
        sign.Init(Canvas, unit.Transform, offset);
        sign.OnStart();
        sign.OnShow(arguments);
        sign.RegisterCallBack(plot => Raise(OnClickFree, plot), plot => Raise(OnClickSpeedUp, plot));
        mHeadItemDic[(BuildUintType.Build, content.Plot)] = sign;
    }

    /// <summary>Shows the sign above a person, or updates it.</summary>
    /// <param name="heroName">The name above an army, or null for other people.</param>
    public void AddCharacterHead(PathingObject walker, string? heroName = null, string heroPic = "")
    {
        var content = VarStores.Of(new PersonSign(walker, heroName, heroPic));
        var offset = new Vector3(0, walker.GetSpriteHeight() / MainCityScene.PixelsPerUnit / 2, 0);
        if (FindSign<CharacterHeadItem>(BuildUintType.Character, walker.GetNpcID()) is { } item)
        {
            item.Init(Canvas, walker.Transform, offset);
            item.OnShow(content);
            return;
        }
        if (CreatBaseItem<CharacterHeadItem>(GlobalPoolManager.CharacterItem) is not { } sign)
            return;
        sign.Owner.Name = "CharacterHeadItem_" + walker.GetNpcID();
        sign.Active(true);
        sign.Init(Canvas, walker.Transform, offset);
        sign.OnStart();
        sign.RegisterCallBack((type, id) => Raise(OnClickCharacterHead, type, id));
        sign.OnShow(content);
        mHeadItemDic[(BuildUintType.Character, walker.GetNpcID())] = sign;
    }

    /// <summary>Shows for how long a building is still busy, or removes the timer when the work is over.</summary>
    /// <param name="upgrade">Whether the building has just reached a new level.</param>
    public void ShowBuildTimer(bool upgrade, int mBlankID, BuildingProgress progress)
    {
        if (FindSign<BuildHeadItem>(BuildUintType.Build, mBlankID) is not { } item)
            return;
        if (progress.mtimer < 1)
            item.DestroyTimer(upgrade);
        else
        {
            // After its upgrade, a building may go on training recruits, so the timer continues.
            if (upgrade)
                item.PlayEffect();
            item.ShowTime(progress);
        }
    }

    public void UpdateBuildLevel(int mBlankID, int Level) =>
        FindSign<BuildHeadItem>(BuildUintType.Build, mBlankID)?.UpdateLevel(Level);

    public void UpdateCanLevelUp(int mBlankID, bool CanLevelUp) =>
        FindSign<BuildHeadItem>(BuildUintType.Build, mBlankID)?.UpdateCanLevelUp(CanLevelUp);

    /// <summary>Updates the bubbles above all buildings, which show that something is waiting there.</summary>
    public void ShowWaiting()
    {
        foreach (var item in mHeadItemDic.Values)
            if (item is BuildHeadItem { Alive: true })
                item.ShowWaiting();
    }

    public void RemoveHeadInfo(BuildUintType mType, int index)
    {
        if (!mHeadItemDic.Remove((mType, index), out var item) || !item.Alive)
            return;
        // Numbers that still fly up here would otherwise continue above the next building that gets this sign.
        foreach (var number in UseEffectPools.FindAll(number => number.mNumText?.Transform.Parent == item.Transform))
        {
            UseEffectPools.Remove(number);
            number.Destroy();
        }
        item.Destroy();
        API.GlobalPool.PopPool(PoolOf(mType))?.PushItem(item.Owner);
    }

    public override void OnDestroy()
    {
        foreach (var number in EffectPools.Concat(UseEffectPools))
            number.Destroy();
        EffectPools.Clear();
        UseEffectPools.Clear();
        foreach (var (kind, key) in mHeadItemDic.Keys.ToList())
            RemoveHeadInfo(kind, key);
        base.OnDestroy();
    }

    // ---------- numbers that fly up

    public void FlowText(BuildUintType mType, int index, int num)
    {
        if (FindSign<BaseHeadItem>(mType, index) is not { } item || GetNumText() is not { mNumText: { } text } number)
            return;
        text.Transform.SetParent(item.Transform, keepWorld: false);
        text.Owner.SetActive(true);
        UseEffectPools.Add(number);
        number.Play(item.RootPosition, num);
    }

    FlowNumText? GetNumText()
    {
        if (EffectPools.Count == 0)
        {
            if (Helper.Asset.Instantiate(mTempText.Owner, mEffectPoolRoot.Transform) is not { } copy)
                return null;
            var number = new FlowNumText(numTextData, copy);
            number.On<FlowNumText>(FlowNumText.OnFlyFinish, OnFlowTexFinish);
            return number;
        }
        var idleNumber = EffectPools[0];
        EffectPools.RemoveAt(0);
        return idleNumber;
    }

    /// <summary>Puts a number that has flown up back into its pool.</summary>
    void OnFlowTexFinish(FlowNumText number)
    {
        UseEffectPools.Remove(number);
        EffectPools.Add(number);
        number.mNumText?.Owner.SetActive(false);
        number.mNumText?.Transform.SetParent(mEffectPoolRoot.Transform, keepWorld: false);
    }

    // ---------- items

    T? FindSign<T>(BuildUintType kind, int key)
        where T : BaseHeadItem => mHeadItemDic.GetValueOrDefault((kind, key)) is T { Alive: true } item ? item : null;

    static string PoolOf(BuildUintType kind) =>
        kind == BuildUintType.Build ? GlobalPoolManager.BuildHeadItem : GlobalPoolManager.CharacterItem;

    /// <summary>Takes a sign from a pool and adds it to the panel. Returns null if the pool has none.</summary>
    T? CreatBaseItem<T>(string pool)
        where T : BaseHeadItem, new()
    {
        if (API.GlobalPool.PopPool(pool)?.PopItem() is not { Transform: CanvasRect box } signObject)
            return null;
        box.SetParent(mRoot.Transform, keepWorld: false);
        box.AnchorMin = box.AnchorMax = box.Pivot = new(0.5f);
        box.LocalPosition = Vector3.Zero;
        box.LocalScale = Vector3.One;
        var item = signObject.Get<T>() ?? signObject.Add<T>();
        item.SetRoot(box);
        return item;
    }
}

/*
 * Shows one building of the city and keeps its picture, scaffold and signs in line with the
 * server's records. Init must run first, since a picture is ignored before that. SetModel then
 * borrows the picture, and OnModelLoad starts listening, whether or not a picture was found.
 * Record changes and the return from a pause update the level and the two work flags, whose
 * setters report the new state to open windows. When a new level or state needs another picture,
 * the old one is returned before the next is taken.
 */
namespace Ordovan.Logic.InnerCity;

/// <summary>A building. Its picture depends on its level, and it follows the server's data.</summary>
public sealed class BuildUnit : BaseBuildUint
{
    /// <summary>The width in pixels of a building for which the scaffold has its normal size.</summary>
    const float DefaultWidth = 320;

    // After a click, the building grows for a moment.
    const float ClickScale = 1.04f;
    const float GrowSeconds = 0.08f;
    const float ShrinkSeconds = 0.12f;

    readonly Subscriptions subscriptions = new();
    BuildType mBuildType;

    /// <summary>The ID of the plot on which the building stands.</summary>
    int mBuildID;

    int mLevel;
    string defaultModel = "";
    SceneObject? mUpGradeEffect;
    bool mUpgrading;
    bool mRecruiting;
    bool isListening;

    public Vector3 Position { get; private set; }

    static MainCityDataService? Data => API.DataService.Running<MainCityDataService>();
    static HeadInfoPanelService? Signs => API.UIService.Running<HeadInfoPanelService>();

    /// <summary>Returns the ID of the plot on which the building stands.</summary>
    public int GetBuildID() => mBuildID;

    public BuildType GetBuildType() => mBuildType;

    public int GetLevel() => mLevel;

    public override BuildUintType GetBuildUintType() => BuildUintType.Build;

    public bool Upgrading
    {
        get => mUpgrading;
        set
        {
            // The server's records often repeat a known state. Without this check, each repetition
            // would send the state to the windows again.
            if (mUpgrading == value)
                return;
            // Must be stored first, because both calls below read it.
            mUpgrading = value;
            ShowScaffold();
            UpdateFree();
        }
    }

    public bool Recruiting
    {
        get => mRecruiting;
        set
        {
            if (mRecruiting == value)
                return;
            mRecruiting = value;
            UpdateFree();
        }
    }

    /// <summary>Whether the building is neither being upgraded nor recruiting.</summary>
    public bool Free => !mUpgrading && !mRecruiting;

    /// <summary>The building's plot, kind and level.</summary>
    public sealed record Arguments(InnerCityChunkInfo Plot, InnerCityBuildInfo Kind, int Level);

    /// <summary>Places the building. Argument: its <see cref="Arguments"/>.</summary>
    public override bool Init(Rect rect, VarStore? args)
    {
        mBuildRect = rect;
        if (args?.Get<Arguments>() is { } building)
        {
            var (plot, kind, level) = building;
            mLevel = level;
            mBuildID = plot.ChunkID;
            mBuildType = (BuildType)kind.BuildType;
            defaultModel = kind.ModelPath;
            Position = plot.ModelPosition;
            SetPosition(Position);
        }
        // The server's record wins over the level from the arguments. This also sets the upgrade
        // flag before SetModel chooses a picture. The scaffold can't appear yet, as there is no
        // sprite; OnModelLoad makes up for that through OnReset.
        InitBuildState();
        bInit = true;
        return true;
    }

    public override void SetModel()
    {
        // Kept for later: OnRemove returns the picture under this path, and BuildingRecord_Change
        // compares it with the path that is needed then.
        strModelPath = GetPicturePath();
        if (CityModels.Take(strModelPath) is { } model)
            OnLoadComplete(model);
        else
        {
            LogHelper.LogWarning(
                "Get Build Modle faild ,this Build:",
                mBuildID,
                " BuildType:",
                mBuildType,
                "ModelPath:",
                strModelPath
            );
            // Even without a picture, the building needs its signs and has to follow the records.
            OnModelLoad();
        }
    }

    /// <summary>
    /// Returns the path of the building's picture. Until its first level is finished, it is a construction site.
    /// </summary>
    string GetPicturePath()
    {
        // A building of level 0 in work shows the site. At level 0 without work it shows the
        // picture of level 1, and a level without a picture of its own falls back to that of the
        // building's kind.
        if (mLevel < 1 && mUpgrading)
            return CityModels.PathOf("Building");
        var modelOfLevel = Data?.GetInnercityLevelupInfo((int)mBuildType, Math.Max(1, mLevel))?.ModelPath;
        return CityModels.PathOf(string.IsNullOrEmpty(modelOfLevel) ? defaultModel : modelOfLevel);
    }

    protected override void OnModelLoad()
    {
        SetPosition(Position);
        SetLayer();
        // Comes after SetPosition, because the drawing order is computed from the position, and
        // before OnReset, because the scaffold takes its order from the building's.
        SetSpriteSortLayer(CityDepth.Layer);
        if (mLevel > 0)
            CreateWorkers();
        // This method runs again for each new picture, but the events must be subscribed to just
        // once.
        if (!isListening)
        {
            isListening = true;
            subscriptions.Listen(EventDefine.BuildingRecord_Change, BuildingRecord_Change);
            subscriptions.Listen(EventDefine.BuildingRecruitRecord_Change, BuildingRecruitRecord_Change);
            subscriptions.Listen<bool>(EventDefine.ApplicationPause_Change, ApplicationPause_Change);
        }
        OnReset();
    }

    public override void OnReset()
    {
        InitBuildState();
        if (Data is { } data && Signs is { } signs)
            signs.InitBuildHead(
                this,
                data.GetInnercityLevelupInfo((int)mBuildType, Math.Max(1, mLevel)),
                data.GetBuildInfo((int)mBuildType)
            );
        // Needed although the setter of Upgrading does the same, since that does nothing if the
        // flag hasn't changed, for example when only the picture is new.
        ShowScaffold();
    }

    public override void OnClcik()
    {
        if (Data?.GetBuildInfo((int)mBuildType) is not { } info)
            return;
        PlaySound(info.NormalIdelSound.Length > 0 ? info.NormalIdelSound : "ButtonClick");
        TweenScale
            .Begin(Owner, GrowSeconds, new(ClickScale))
            .Finished.Add(() => TweenScale.Begin(Owner, ShrinkSeconds, Vector3.One));
    }

    public void PlaySound(string clip) => API.Sound.PlayObjectAudio(clip, Owner);

    public override void OnRemove()
    {
        // A model that has already been destroyed must not go back to the pool. strModelPath must
        // still be the path with which the model was taken, so call this before SetModel.
        if (mModel is { Alive: true })
            CityModels.Return(strModelPath, mModel);
        mModel = null;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (!isListening || API.Event is null)
            return;
        subscriptions.End();
    }

    // ---------- messages from the server

    void InitBuildState()
    {
        if (Data is not { } data)
            return;
        var building = data.GetSBuildingInfo(mBuildID);
        // Without a record, the level stays as it was and the building counts as not in work.
        if (building is not null)
            mLevel = building.mBuildLevel;
        Upgrading = building is { IsInWork: true };
        // The end time isn't compared with the clock. Recruiting lasts until the record says 0 or
        // is gone.
        Recruiting = data.GetBuildingRecruitData((int)mBuildType) is { RecruitEndTime: > 0 };
    }

    void BuildingRecord_Change(ObjectEvent e)
    {
        if (CityChange<SBuildingInfo>.Here(e) is not { Changed: true, Row: { } building })
            return;
        if (building.mChunkID != mBuildID || building.mBuildType != (int)mBuildType)
            return;
        // The level has to be set before Upgrading, whose setter uses it to decide about the
        // scaffold.
        mLevel = building.mBuildLevel;
        Upgrading = building.IsInWork;
        // Levels can share a picture, and then nothing is reloaded. When level 1 is finished, the
        // path changes from the site to the building, and SetModel also brings the workers.
        if (mModel is null || strModelPath == GetPicturePath())
            return;
        OnRemove();
        SetModel();
    }

    void BuildingRecruitRecord_Change(ObjectEvent e)
    {
        if (
            CityChange<BuildingRecruitData>.Here(e) is { Changed: true, Row: { } recruits }
            && recruits.RedifType == (int)mBuildType
        )
            Recruiting = recruits.RecruitEndTime > 0;
    }

    void ApplicationPause_Change(bool isPaused)
    {
        if (!isPaused)
            OnReset();
    }

    /// <summary>Tells open windows whether the building is free, being upgraded or recruiting.</summary>
    void UpdateFree()
    {
        // A building can be in both kinds of work, and then two messages go out, with Recruiting
        // last. If recruiting ends during an upgrade, only Upgrading is sent.
        if (Free)
            SendState(BuildState.None);
        if (mUpgrading)
            SendState(BuildState.Upgrading);
        if (mRecruiting)
            SendState(BuildState.Recruiting);
    }

    void SendState(BuildState state) =>
        API.Event.Send(EventDefine.OnBuildState_Change, VarStores.Of(mBuildType, state));

    // ---------- workers

    List<int> mNpcID => Data?.GetInnerCityChunkInfo(mBuildID)?.NpcID ?? [];

    void CreateWorkers()
    {
        foreach (var id in mNpcID)
            MainCitySceneService.Shown?.SceneHelper.CreatNpcObject(
                id,
                VarStores.Of(new PlaceOfPerson(mBuildID, Position))
            );
    }

    /// <summary>
    /// OnRemove doesn't do this, as it also runs when just the picture is replaced. It has to be
    /// called separately when the building goes.
    /// </summary>
    public void RemoveWorkers()
    {
        foreach (var id in mNpcID)
            MainCitySceneService.Shown?.SceneHelper.RemoveNpcObject(id);
    }

    // ---------- scaffold

    void ShowScaffold()
    {
        if (mSprite is null)
            return;
        // Below level 1 the picture is already a construction site, so it gets no scaffold.
        var show = mUpgrading && mLevel > 0;
        // Loaded at the first upgrade and afterwards only hidden and shown. If loading fails, the
        // next call tries again.
        if (show && mUpGradeEffect is null)
            LoadEffect();
        mUpGradeEffect?.SetActive(show);
        // Keep the scaffold in front of the building, even after that has got a larger picture.
        if (show && mUpGradeEffect?.Get<SpriteRenderer>() is { } picture)
        {
            picture.SortingLayer = CityDepth.Layer;
            picture.SortingOrder = GetSpriteDepth() + 1;
        }
    }

    void LoadEffect()
    {
        if (
            Data is not { } data
            || data.GetBuildInfo((int)mBuildType) is not { } info
            || data.GetEffectInfo(info.UpgradeEffectID) is not { } effect
        )
            return;
        if (Helper.Asset.LoadAsset<SceneObject>(effect.LoadPath) is not { } asset)
            return;
        mUpGradeEffect = Helper.Asset.Instantiate(asset, Transform);
        if (mUpGradeEffect is null)
            return;
        mUpGradeEffect.Transform.LocalPosition = effect.Position;
        mUpGradeEffect.Transform.LocalAngles = effect.Rotation;
        // Wider buildings get a larger scaffold, but narrow ones never a smaller one: a width of
        // 480 gives 1.5, and 160 gives 1.
        mUpGradeEffect.Transform.LocalScale = effect.Scale * Math.Max(1, info.Width / DefaultWidth);
        SetLayer(mUpGradeEffect);
    }
}

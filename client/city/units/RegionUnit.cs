using RegionState = Common.RegionState;

namespace Ordovan.Logic.InnerCity;

/// <summary>
/// A region of the city. It is covered by woods until the player has freed it, and then its plots and buildings
/// appear. Its guards come out of the woods when the player may attack them.
/// </summary>
public sealed class RegionUnit : BaseBuildUint
{
    /// <summary>
    /// The width of the clouds that drift over the map. Here one is enlarged to cover a whole region.
    /// </summary>
    const float CloudWidth = 1.2f;

    readonly Subscriptions subscriptions = new();
    int mRegionID;
    int mArmyID;
    Vector3 position;
    RegionState mRegionState;
    string CloudEffectPath = "";
    SceneObject? CloudModel;
    bool isListening;

    public int GetRegionID() => mRegionID;

    public RegionState GetRegionState() => mRegionState;

    public override BuildUintType GetBuildUintType() => BuildUintType.Region;

    /// <summary>Places the region. Argument: its row in the table of regions.</summary>
    public override bool Init(Rect rect, VarStore? args)
    {
        mBuildRect = rect;
        if (args?.Get<AreaInfoRecInfo>() is { } region)
        {
            position = region.Position;
            SetPosition(position);
            strModelPath = region.ModelPath.Length > 0 ? CityModels.PathOf(region.ModelPath) : "";
            mRegionState = (RegionState)region.RegionState;
            mRegionID = region.AreaID;
            CloudEffectPath = region.CloudEffectPath;
            mArmyID = region.ArmyID;
        }
        SetLayer();
        SetCollider(false);
        bInit = true;
        return true;
    }

    public override void SetModel()
    {
        if (strModelPath.Length > 0 && CityModels.Take(strModelPath) is { } cover)
            OnLoadComplete(cover);
        else
            OnModelLoad();
    }

    protected override void OnModelLoad()
    {
        SetLayer();
        SetSpriteSortLayer("Lower");
        UpdateVisual();
        if (isListening)
            return;
        isListening = true;
        subscriptions.Listen(EventDefine.UnLockAreaRecord_Change, UnLockAreaRecord_Change);
    }

    void UnLockAreaRecord_Change(ObjectEvent e)
    {
        if (
            CityChange<UnLockData>.Here(e)?.Row is not { } region
            || region.mRegionID != mRegionID
            || region.mRegionState == mRegionState
        )
            return;
        mRegionState = region.mRegionState;
        UpdateVisual();
        // Create the plots and buildings of a region that has just been freed. In regions freed earlier, they
        // were created together with the city.
        if (mRegionState == RegionState.UNLOCKED)
            CreatBuild();
    }

    void UpdateVisual()
    {
        if (!bInit)
            return;
        mModel?.SetActive(mRegionState != RegionState.UNLOCKED);
        // A region that can't be attacked yet can be clicked, and then shows what the player needs for it.
        SetCollider(mRegionState == RegionState.NOTUNLOCK);
        if (mRegionState == RegionState.NOTUNLOCK)
            CreatCloud();
        else
            ClearCloud();
        if (mArmyID == 0 || MainCitySceneService.Shown?.SceneHelper is not { } people)
            return;
        if (mRegionState == RegionState.CANUNLOCK)
            people.CreatNpcObject(mArmyID, VarStores.Of(new PlaceOfPerson(mRegionID, position)));
        else
            people.RemoveNpcObject(mArmyID);
    }

    void CreatCloud()
    {
        if (
            CloudModel is not null
            || CloudEffectPath.Length == 0
            || API.GlobalPool.PopPool(CloudEffectPath)?.PopItem() is not { } cloud
        )
            return;
        CloudModel = cloud;
        cloud.Transform.SetParent(Transform, keepWorld: false);
        cloud.Transform.LocalScale = new(mBuildRect.Width / CloudWidth);
        cloud.SetActive(true);
        SetLayer(cloud);
        if (cloud.GetBelow<SpriteRenderer>() is { } picture)
            picture.SortingLayer = "Higher";
    }

    void ClearCloud()
    {
        if (CloudModel is { Alive: true })
        {
            CloudModel.Transform.LocalScale = Vector3.One;
            API.GlobalPool.PopPool(CloudEffectPath)?.PushItem(CloudModel);
        }
        CloudModel = null;
    }

    void CreatBuild()
    {
        if (API.DataService.Running<MainCityDataService>() is not { } data)
            return;
        foreach (var id in data.GetRegionConfigInfo(mRegionID)?.ChunkList ?? [])
            switch (data.GetInnerCityChunkInfo(id))
            {
                case { UnlockDefault: > 0 } plot:
                    API.Event.Send(EventDefine.CreatBuild, VarStores.Of(id, plot.UnlockDefault));
                    break;
                case { UnlockDefault: 0 }:
                    API.Event.Send(EventDefine.CreatChunk, VarStores.Of(id));
                    break;
            }
    }

    public override void OnRemove()
    {
        ClearCloud();
        if (mModel is { Alive: true })
            CityModels.Return(strModelPath, mModel);
        mModel = null;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        subscriptions.End();
    }

    // ---------- not in use

    /// <summary>The ID of the army that guards the region.</summary>
    public int ArmyID => mArmyID;
}

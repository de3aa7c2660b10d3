/*
 * Moves figures of the city along linked points, frame by frame. Init supplies the starting point,
 * the area's ways and the row, and a subclass must set bInit and mCharacter before WhenFrame does
 * anything. A frame waits at a point, handles an arrival or walks on. Leave then chooses the next
 * target, and GoTo begins the stretch to it. ModelObject adds a figure that it is handed, with a
 * controller that suits the figure's data, and OnRemove gives the figure to a pool.
 */
namespace Ordovan.Logic.InnerCity;

/// <summary>
/// Ready lasts from Init until the first GoTo. END marks a finished way, but NONE also one whose
/// next point can't be found; WhenFrame rests in both.
/// </summary>
public enum PathingState { NONE, Ready, Moving, END }

/// <summary>What a walker does at the point that it reached.</summary>
public enum PointState { OnEnter, OnStay, OnExit }

public enum CharacterType { TaskNpc, UnLockNpc, Challenge, Formation, Transfer, CommonNpc, BuildNpc, BattleArenaNpc, TrainGeneralNpc, RuinsBattleNpc }

/// <summary>Somebody who stands at a point of the city or walks from one to the next.</summary>
public abstract class PathingObject : Component
{
    const float Near = 0.1f, OrderOfUnit = 100;

    protected bool bInit;
    protected ScenePointData? mTarget;
    protected AreaPointList? AreaInfo;
    protected SceneObject? mModel;
    protected SpriteRenderer? mSprite;
    protected SceneNpcController? mCharacter;
    readonly List<int> RecordPoint = [], BackList = [];
    /// <summary>
    /// Where the current stretch began, not the place in the last frame. It belongs with
    /// RestrartTime, so set both together.
    /// </summary>
    Vector3 LastPosition;
    float RestrartTime, staytime;
    bool IsBack;

    public NpcInfo? npcInfo { get; protected set; }
    public PathingState pathingState { get; private set; }
    public PointState pointState { get; private set; }
    /// <summary>Units a second.</summary>
    public float MoveSpeed { get; set; } = 0.5f;

    public abstract CharacterType GetCharacterType();
    public virtual int GetNpcID() => npcInfo?.NpcID ?? 0;
    public virtual void PlayAnimation(string name) => mCharacter?.Play(name);
    public virtual void OnRemove() { }
    public virtual void OnClick() { }
    public BuildUintType GetBuildUintType() => BuildUintType.Character;
    public float GetSpriteHeight() => mSprite?.Sprite?.Area.Height ?? 0;

    /// <summary>The point it starts at, the ways of its area, its row, and its figure.</summary>
    public virtual bool Init(VarStore args)
    {
        AreaInfo = args.GetObject(1) as AreaPointList;
        npcInfo = args.GetObject(2) as NpcInfo;
        // Without a starting point mTarget stays null, so the object never walks, yet this still
        // counts as success.
        if (args.GetObject(0) is not ScenePointData start) return true;
        Transform.Position = LastPosition = start.Position;
        (mTarget, pathingState, RestrartTime) = (start, PathingState.Ready, Time.Now);
        return true;
    }

    protected override void WhenFrame()
    {
        if (!bInit || mTarget is null || mCharacter is null || pathingState is PathingState.NONE or PathingState.END) return;
        // This comes before the distance check, which would otherwise count as a new arrival in
        // each frame and restart staytime.
        if (pointState == PointState.OnStay)
        {
            if (Time.Now - staytime < mTarget.StayTime) return;
            Leave();
        }
        else if (Vector3.Distance(Transform.Position, mTarget.Position) < Near)
        {
            (pointState, staytime) = (PointState.OnEnter, Time.Now);
            if (mTarget.StayTime <= 0)
            {
                Leave();
                return;
            }
            pointState = PointState.OnStay;
            mCharacter.Play(SceneNpcController.CHARACTER_STAND);
        }
        else Walk(mTarget.Position);
    }

    void Walk(Vector3 to)
    {
        mCharacter!.Play(SceneNpcController.CHARACTER_RUN);
        mCharacter.Play(LastPosition, to);
        // The place follows from the time since the start, not from the last frame. A way of 2
        // units at speed 0.5 is a quarter done after 1 second. Changing MoveSpeed midway therefore
        // makes the figure jump. The minimum prevents a division by zero.
        var way = Math.Max(Near, Vector3.Distance(LastPosition, to));
        Transform.Position = Vector3.Lerp(LastPosition, to, Math.Clamp((Time.Now - RestrartTime) / way * MoveSpeed, 0, 1));
        SortByPlace();
    }

    /// <summary>Who stands further down the picture covers who is behind.</summary>
    protected void SortByPlace()
    {
        // Y = -1.5 gives 150 and Y = 2 gives -200, so the lower figure is drawn on top.
        var order = (int)(-Transform.Position.Y * OrderOfUnit);
        if (mSprite is not null && mSprite.SortingOrder != order) mSprite.SortingOrder = order;
    }

    void Leave()
    {
        pointState = PointState.OnExit;
        // On the way back the BehaviorType of the points is ignored, so the walker can't turn
        // round again.
        if (IsBack) OnBack();
        else OnForward(mTarget!);
    }

    void OnForward(ScenePointData at)
    {
        switch (at.BehaviorType)
        {
            // A fixed next point, 0 included, goes before the random ones. With neither, the
            // target stays and the walker arrives here again.
            case BehaviorType.Forward when at.NextPointID >= 0: GoTo(at.NextPointID); break;
            case BehaviorType.Forward when at.RandomList.Count > 0: GoTo(at.RandomList[GameLoop.Random.Next(at.RandomList.Count)]); break;
            case BehaviorType.End: End(PathingState.END); break;
            case BehaviorType.Back:
                // After 1, 2 and a turn at 3, BackList is 2, 1. The target is still 3, so its
                // StayTime passes once more before OnBack leads away. BackList is a copy because
                // GoTo goes on filling RecordPoint.
                IsBack = true;
                BackList.Clear();
                BackList.AddRange(RecordPoint);
                BackList.Reverse();
                RecordPoint.Clear();
                break;
        }
    }

    void OnBack()
    {
        if (BackList.Count == 0)
        {
            IsBack = false;
            End(PathingState.END);
            return;
        }
        var next = BackList[0];
        BackList.RemoveAt(0);
        GoTo(next);
    }

    void GoTo(int id)
    {
        const int remembered = 64;                              // of an endless walk only the last stretch can be walked back
        if (AreaInfo?.GetPointData(id) is not { } next)
        {
            End(PathingState.NONE);
            return;
        }
        if (RecordPoint.Count == remembered) RecordPoint.RemoveAt(0);
        // Records the point being left, not the next one, so the turning point itself is missing
        // from BackList.
        RecordPoint.Add(mTarget!.PointID);
        (pathingState, LastPosition, mTarget, RestrartTime) = (PathingState.Moving, Transform.Position, next, Time.Now);
    }

    void End(PathingState state)
    {
        (mTarget, pathingState) = (null, state);
        mCharacter?.Play(SceneNpcController.CHARACTER_STAND);
    }
}

/// <summary>A walker with a figure of the pools.</summary>
public abstract class ModelObject : PathingObject
{
    public override bool Init(VarStore args)
    {
        base.Init(args);
        bInit = true;
        // On false mCharacter is still null, so WhenFrame does nothing even though bInit is set.
        if (npcInfo is null || args.GetObject(3) is not SceneObject model) return false;
        SetModel(model);
        return true;
    }

    public void SetModel(SceneObject model)
    {
        mModel = model;
        mSprite = model.Get<SpriteRenderer>();
        if (model.Get<SingleDireData>() is { } single) mCharacter = new SingleDirNpcController(single);
        else if (model.Get<MultidireData>() is { } data) mCharacter = new MultiDirNpcController(data);
        else
        {
            LogHelper.LogError("this mModel Can't Get DireData ,this NpcID", GetNpcID(), " this model", npcInfo?.Model);
            return;
        }
        mCharacter.Init();
        // The figure is placed under the walker before it is activated, so it doesn't show up
        // elsewhere first.
        model.Transform.SetParent(Transform, false);
        (model.Transform.LocalPosition, model.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        model.SetActive(true);
        API.Tools.SetLayer(Owner, MainCityScene.Layer);
        OnModelLoad();
    }

    protected virtual void OnModelLoad()
    {
        mCharacter!.Play(npcInfo is { BronAction.Length: > 0 } ? npcInfo.BronAction : SceneNpcController.CHARACTER_STAND);
        if (mSprite is not null) mSprite.SortingLayer = "High";
        SortByPlace();
    }

    public override void OnRemove()
    {
        // The pool is found by npcInfo.Model, so the row must still name the figure's own model.
        // Clearing mModel keeps a second call from returning it twice.
        if (mModel is { Alive: true } && npcInfo is not null) API.GlobalPool.PopPool(npcInfo.Model)?.PushItem(mModel);
        mModel = null;
    }
}

public sealed class CommonObject : ModelObject
{
    public override CharacterType GetCharacterType() => CharacterType.CommonNpc;
}

public sealed class BuildObject : ModelObject
{
    public override CharacterType GetCharacterType() => CharacterType.BuildNpc;
}

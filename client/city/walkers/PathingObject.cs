namespace Ordovan.Logic.InnerCity;

/// <summary>Whether a person stands, walks, or has reached the end of their path.</summary>
public enum PathingState
{
    NONE,

    /// <summary>The person stands at the start of their path, and hasn't walked yet.</summary>
    Ready,
    Moving,

    /// <summary>The person has reached the end of their path.</summary>
    END,
}

/// <summary>The stages of a person's stop at a point of their path.</summary>
public enum PointState
{
    /// <summary>The person has just arrived.</summary>
    OnEnter,

    /// <summary>The person waits at the point.</summary>
    OnStay,

    /// <summary>The person has left the point, and is on the way to the next one if there is one.</summary>
    OnExit,
}

/// <summary>The kinds of people and armies in the city.</summary>
public enum CharacterType
{
    /// <summary>A person who can have an affair for the player to decide.</summary>
    TaskNpc,

    /// <summary>The guards of a region, whom the player must beat to free it.</summary>
    UnLockNpc,

    /// <summary>A person who leads to one of the challenges.</summary>
    Challenge,

    /// <summary>One of the player's own armies that is in the city.</summary>
    Formation,

    /// <summary>An army that guards the city but lives elsewhere.</summary>
    Transfer,

    /// <summary>A person who just walks through the city.</summary>
    CommonNpc,

    /// <summary>A person who works at a building.</summary>
    BuildNpc,

    /// <summary>The person who leads to the arena.</summary>
    BattleArenaNpc,

    /// <summary>The man who trains heroes.</summary>
    TrainGeneralNpc,

    /// <summary>The guide to the ruins.</summary>
    RuinsBattleNpc,
}

/// <summary>A person or army that stands at a point of the city, or a person who walks from one to the next.</summary>
public abstract class PathingObject : Component
{
    const float ArrivalDistance = 0.1f;
    const float AnimationSeconds = 2;

    /// <summary>The distance from the middle of a figure down to its feet.</summary>
    public const float Feet = 0.24f;

    protected bool bInit;
    protected ScenePointData? mTarget;
    protected AreaPointList? AreaInfo;
    protected SceneObject? mModel;
    protected SpriteRenderer? mSprite;
    protected SceneNpcController? mCharacter;
    protected MeshCollider? mCollider;
    readonly List<int> RecordPoint = [];
    readonly List<int> BackList = [];
    Vector3 LastPosition;
    float RestrartTime;
    float staytime;
    float animationEnd;
    bool IsBack;

    public NpcInfo? npcInfo { get; protected set; }
    public PathingState pathingState { get; private set; }
    public PointState pointState { get; private set; }

    /// <summary>The walking speed in units per second.</summary>
    public float MoveSpeed { get; set; } = 0.5f;

    public abstract CharacterType GetCharacterType();

    public virtual int GetNpcID() => npcInfo?.NpcID ?? 0;

    /// <summary>Plays an animation for a moment. Then the person continues as before.</summary>
    public virtual void PlayAnimation(string name)
    {
        mCharacter?.Play(name);
        animationEnd = Time.Now + AnimationSeconds;
    }

    public void PlayAudio(string clip) => API.Sound.PlayObjectAudio(clip, Owner);

    public virtual void OnRemove() { }

    public virtual void OnClick() { }

    /// <summary>Updates the person's sign after something about them has changed.</summary>
    public virtual void ForceUpdate() { }

    public BuildUintType GetBuildUintType() => BuildUintType.Character;

    /// <summary>Returns the height in pixels by which the sign above the person or army is placed.</summary>
    public virtual float GetSpriteHeight() => mSprite?.Sprite?.Area.Height ?? 0;

    /// <summary>Sets whether the person can be clicked. If not, clicks reach what is behind them.</summary>
    public void SetCollider(bool active)
    {
        if (mCollider is not null)
            mCollider.Enabled = active;
    }

    /// <param name="Paths">The paths of the area in which the person walks.</param>
    /// <param name="Model">The figure. Null for armies, which create their soldiers themselves.</param>
    /// <param name="About">Further data for this kind of person: a <see cref="PlaceOfPerson"/>, an
    /// <see cref="OfferedChallenge"/>, or the row of an army. Null for others.</param>
    public sealed record Arguments(
        ScenePointData Start,
        AreaPointList? Paths,
        NpcInfo Row,
        SceneObject? Model,
        object? About
    );

    /// <summary>Places the person. Argument: their <see cref="Arguments"/>.</summary>
    public virtual bool Init(VarStore args)
    {
        var person = args.Get<Arguments>();
        AreaInfo = person.Paths;
        npcInfo = person.Row;
        Transform.Position = LastPosition = person.Start.Position;
        mTarget = person.Start;
        pathingState = PathingState.Ready;
        RestrartTime = Time.Now;
        return true;
    }

    protected override void WhenCreated() => mCollider = Owner.Get<MeshCollider>() ?? Owner.Add<MeshCollider>();

    protected override void WhenDestroyed() => bInit = false;

    protected override void WhenFrame()
    {
        if (animationEnd > 0 && mCharacter is not null)
        {
            RestrartTime += Time.Delta; // continue the walk from the same place afterwards
            if (Time.Now < animationEnd)
                return;
            animationEnd = 0;
            mCharacter.Play(SceneNpcController.CHARACTER_STAND);
        }
        if (!bInit || mTarget is null || mCharacter is null || pathingState is PathingState.NONE or PathingState.END)
            return;
        if (pointState == PointState.OnStay)
        {
            if (Time.Now - staytime < mTarget.StayTime)
                return;
            Leave();
        }
        else if (Vector3.Distance(Transform.Position, mTarget.Position) < ArrivalDistance)
        {
            pointState = PointState.OnEnter;
            staytime = Time.Now;
            if (mTarget.StayTime <= 0)
            {
                Leave();
                return;
            }
            pointState = PointState.OnStay;
            mCharacter.Play(GetAnimation(mTarget));
        }
        else
            Walk(mTarget.Position);
    }

    void Walk(Vector3 target)
    {
        mCharacter!.Play(SceneNpcController.CHARACTER_RUN);
        mCharacter.Play(LastPosition, target);
        var distance = Math.Max(ArrivalDistance, Vector3.Distance(LastPosition, target));
        Transform.Position = Vector3.Lerp(
            LastPosition,
            target,
            Math.Clamp((Time.Now - RestrartTime) / distance * MoveSpeed, 0, 1)
        );
        SortByPlace();
    }

    protected void SortByPlace()
    {
        var order = CityDepth.Of(Transform.Position.Y - Feet);
        if (mSprite is not null && mSprite.SortingOrder != order)
            mSprite.SortingOrder = order;
    }

    /// <summary>
    /// Returns the animation for a stop. Only at their starting point do people play the special animation from their
    /// row.
    /// </summary>
    string GetAnimation(ScenePointData point)
    {
        var isStart = point.PointID == npcInfo?.BronPointID;
        var startAnimation = npcInfo?.BronAction ?? "";
        if (isStart && startAnimation.Length > 0 && startAnimation != SceneNpcController.CHARACTER_RUN)
            return startAnimation;
        return SceneNpcController.CHARACTER_STAND;
    }

    void Leave()
    {
        pointState = PointState.OnExit;
        if (IsBack)
            OnBack();
        else
            OnForward(mTarget!);
    }

    /// <summary>
    /// Continues from a point as its data says: to the next point, back the way they came, or not at all.
    /// </summary>
    void OnForward(ScenePointData point)
    {
        switch (point.BehaviorType)
        {
            case BehaviorType.Forward when point.NextPointID >= 0:
                GoTo(point.NextPointID);
                break;
            case BehaviorType.Forward when point.RandomList.Count > 0:
                GoTo(point.RandomList[GameLoop.Random.Next(point.RandomList.Count)]);
                break;
            case BehaviorType.End:
                End(PathingState.END);
                break;
            case BehaviorType.Back:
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

    /// <summary>Starts to walk to a point of the path. Without such a point, the path ends here.</summary>
    void GoTo(int id)
    {
        const int maxRecordedPoints = 64; // limits how far people who walk forever can go back
        if (AreaInfo?.GetPointData(id) is not { } next)
        {
            End(PathingState.NONE);
            return;
        }
        if (RecordPoint.Count == maxRecordedPoints)
            RecordPoint.RemoveAt(0);
        RecordPoint.Add(mTarget!.PointID);
        pathingState = PathingState.Moving;
        LastPosition = Transform.Position;
        mTarget = next;
        RestrartTime = Time.Now;
    }

    void End(PathingState state)
    {
        if (pathingState == PathingState.Moving)
            mCharacter?.Play(SceneNpcController.CHARACTER_STAND);
        mTarget = null;
        pathingState = state;
    }

    // ---------- not in use

    /// <summary>Whether the person is in the camera's view, in spite of the property's name.</summary>
    public bool Invisible =>
        API.Camera.MainCityCamera is { Alive: true } camera
        && camera.ToView(Transform.Position) is { X: > 0 and < 1, Y: > 0 and < 1 };
}

/// <summary>The building or region to which a person in the city belongs.</summary>
/// <param name="Position">The position in the city to which the person's paths are relative.</param>
public sealed record PlaceOfPerson(int ID, Vector3 Position);

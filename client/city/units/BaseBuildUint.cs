namespace Ordovan.Logic.InnerCity;

/// <summary>An object with a fixed place in the city: a building, a plot, or a region.</summary>
public abstract partial class BaseBuildUint : Component
{
    const float Depth = -0.1f;

    /// <summary>
    /// How far below the middle of its picture a building touches the ground, as a part of the picture's height.
    /// </summary>
    const float FootOffset = 0.2f;

    /// <summary>Whether <see cref="Init"/> has been called, and the object still exists.</summary>
    protected bool bInit;

    protected MeshCollider? mCollider;
    protected SceneObject? mModel;
    protected SpriteRenderer? mSprite;

    /// <summary>Plays the idle animation of the picture. So far it has a single image.</summary>
    protected NoDirController? mCharacter;

    protected string strModelPath = "";

    public Rect mBuildRect { get; protected set; }

    /// <param name="rect">The area of the scene that the picture covers.</param>
    /// <param name="args">The row of the region or the plot, and further values for each kind of unit.</param>
    public abstract bool Init(Rect rect, VarStore? args);
    public abstract BuildUintType GetBuildUintType();

    /// <summary>Returns borrowed objects to their pool.</summary>
    public abstract void OnRemove();

    /// <summary>Gives the object its picture.</summary>
    public virtual void SetModel() { }

    /// <summary>Called when the object has its picture, or if there is none for it.</summary>
    protected virtual void OnModelLoad() { }

    /// <summary>Called when the player clicks the object.</summary>
    public virtual void OnClcik() { }

    /// <summary>Updates the object with the city's current data.</summary>
    public virtual void OnReset() { }

    protected override void WhenCreated() => mCollider = Owner.Get<MeshCollider>() ?? Owner.Add<MeshCollider>();

    protected override void WhenDestroyed() => bInit = false;

    public void SetPosition(Vector3 position) => Transform.LocalPosition = position with { Z = Depth };

    public void SetLayer() => SetLayer(Owner);

    public void SetLayer(SceneObject o) => API.Tools.SetLayer(o, MainCityScene.Layer);

    public void SetCollider(bool active)
    {
        if (mCollider is not null)
            mCollider.Enabled = active;
    }

    /// <summary>Returns the picture's position in the drawing order, or 0 without a picture.</summary>
    public int GetSpriteDepth() => mSprite?.SortingOrder ?? 0;

    /// <summary>
    /// Moves the picture to a layer. Within the layer, objects farther down in the scene cover those behind them.
    /// </summary>
    public void SetSpriteSortLayer(string name)
    {
        if (mSprite is null)
            return;
        mSprite.SortingLayer = name;
        mSprite.SortingOrder = CityDepth.Of(
            Transform.LocalPosition.Y - GetSpriteHeight() / MainCityScene.PixelsPerUnit * FootOffset
        );
    }

    /// <summary>Returns the height of the object's picture in pixels.</summary>
    public float GetSpriteHeight() => mSprite?.Sprite?.Area.Height ?? 0;

    protected void OnLoadComplete(SceneObject? model)
    {
        if (!bInit || model is null)
            return;
        mModel = model;
        // Place the model at the origin first, because the collider's outline is computed from the model's position.
        model.Transform.SetParent(null, keepWorld: false);
        model.Transform.Position = Vector3.Zero;
        model.Transform.LocalScale = Vector3.One;
        mSprite = model.Get<SpriteRenderer>();
        mCharacter = new(model.Get<NonoDirData>());
        mCharacter.Init();
        if (mCollider is not null && model.Get<TextureToMesh>() is { } outline)
            mCollider.Mesh = outline.ToMesh();
        model.Transform.SetParent(Transform, keepWorld: false);
        model.Transform.LocalPosition = Vector3.Zero;
        model.Transform.LocalScale = Vector3.One;
        model.SetActive(true);
        mCharacter.Play(NoDirController.CHARACTER_IDLE);
        OnModelLoad();
    }
}

using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.Logic.InnerCity;

/// <summary>A person in the city whose figure comes from a pool.</summary>
public abstract class ModelObject : PathingObject
{
    const float SoldierScale = 0.5f;

    /// <summary>
    /// Places the person. Argument: their <see cref="PathingObject.Arguments"/>. Returns false if these contain no
    /// figure.
    /// </summary>
    public override bool Init(VarStore args)
    {
        base.Init(args);
        bInit = true;
        if (args.Get<Arguments>() is not { Model: { } model, About: var about })
            return false;
        Read(about);
        SetModel(model);
        return true;
    }

    /// <summary>Reads what only this kind of person needs.</summary>
    /// <param name="about">See <see cref="PathingObject.Arguments"/>.</param>
    protected virtual void Read(object? about) { }

    public void SetModel(SceneObject model)
    {
        mModel = model;
        mSprite = model.Get<SpriteRenderer>();
        if (model.Get<SingleDireData>() is { } single)
            mCharacter = new SingleDirNpcController(single);
        else if (model.Get<MultidireData>() is { } data)
            mCharacter = new MultiDirNpcController(data);
        else
        {
            LogHelper.LogError("this mModel Can't Get DireData ,this NpcID", GetNpcID(), " this model", npcInfo?.Model);
            return;
        }
        mCharacter.Init();
        model.Transform.SetParent(Transform, keepWorld: false);
        model.Transform.LocalPosition = Vector3.Zero;
        model.Transform.LocalScale = new(IsSoldier(npcInfo?.Model ?? "") ? SoldierScale : 1);
        model.SetActive(true);
        API.Tools.SetLayer(Owner, MainCityScene.Layer);
        if (mCollider is not null && mSprite?.Sprite is { } picture)
            mCollider.Mesh = Outlines.Of(picture);
        OnModelLoad();
    }

    /// <summary>
    /// Returns whether the figure is a soldier. Soldiers are drawn for the world map, where they are twice as large.
    /// </summary>
    static bool IsSoldier(string model) =>
        model.Contains("Asia")
        || API.GlobalPool.StaticPoolRelationPathDic.GetValueOrDefault(model)?.Contains(ResourceDefine.ArmyModel)
            == true;

    protected virtual void OnModelLoad()
    {
        var hasAction = npcInfo is { BronAction.Length: > 0 };
        mCharacter!.Play(hasAction ? npcInfo!.BronDirection : Direction.Down);
        mCharacter.Play(hasAction ? npcInfo!.BronAction : SceneNpcController.CHARACTER_STAND);
        if (mSprite is not null)
            mSprite.SortingLayer = CityDepth.Layer;
        SortByPlace();
    }

    public override void OnRemove()
    {
        mCharacter?.Destroy();
        if (mModel is { Alive: true } && npcInfo is not null)
            API.GlobalPool.PopPool(npcInfo.Model)?.PushItem(mModel);
        mModel = null;
        mCharacter = null;
    }
}

/// <summary>
/// The clickable area of a figure: its whole picture, and a small margin that makes it easier to hit.
/// </summary>
static class Outlines
{
    const float Margin = 0.08f;

    /// <summary>The created areas by the size and the pivot of the picture.</summary>
    static readonly Dictionary<(float, float, Vector2), Mesh> meshes = [];

    static Outlines() => StaticState.OnReset(meshes.Clear);

    public static Mesh Of(Sprite sprite)
    {
        var size = new Vector2(sprite.Area.Width, sprite.Area.Height) / sprite.PixelsPerUnit;
        if (meshes.TryGetValue((size.X, size.Y, sprite.Pivot), out var mesh))
            return mesh;
        var min = -sprite.Pivot * size - new Vector2(Margin);
        var max = (Vector2.One - sprite.Pivot) * size + new Vector2(Margin);
        return meshes[(size.X, size.Y, sprite.Pivot)] = new()
        {
            Points = [new(min, 0), new(max.X, min.Y, 0), new(max, 0), new(min.X, max.Y, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
    }
}

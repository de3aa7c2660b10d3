namespace Ordovan.GameLogic.Scene.World;

/// <summary>A thin haze over the whole view of the land or the city, unless the player has turned it off.</summary>
public sealed class Blend2Camera_Fog : Component, IDrawSource
{
    /// <summary>The sort key that puts the haze above everything else that the camera shows.</summary>
    static readonly SortKey topmost = SortKey.Of(
        Layers.Sorting.Length - 1,
        order: int.MaxValue,
        Material.DefaultQueue,
        distance: 0
    );

    public Texture? Texture2 { get; private set; }

    [Saved]
    public Color MultiColor { get; set; } = Colors.White;

    /// <summary>Adds the haze to a camera, in the colour that the table has for the scene.</summary>
    public static void AddTo(Camera? camera, SceneType scene)
    {
        if (camera?.Owner is not { } owner)
            return;
        var haze = owner.Get<Blend2Camera_Fog>() ?? owner.Add<Blend2Camera_Fog>();
        if (Tables.Get<DSceneEffectColorSer>()?.GetBySceneType(scene) is { } row)
            haze.MultiColor = row.color;
    }

    protected override void WhenEnabled()
    {
        Texture2 = Assets.Load<Texture>("Textures/Map/Map3DFog");
        DrawSources.Add(this);
    }

    protected override void WhenDisabled() => DrawSources.Remove(this);

    void IDrawSource.Draw(Camera? camera, DrawStream stream)
    {
        if (camera?.Owner == Owner && Texture2 is not null && API.Setting is { MainSceneFog: true })
            stream.FillView(topmost, Texture2, MultiColor.ToColor32(), this);
    }
}

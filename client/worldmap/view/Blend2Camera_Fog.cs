namespace Ordovan.GameLogic.Scene.World;

/// <summary>Lays a thin air over the whole view of the world map, unless the player has switched it off.</summary>
public sealed class Blend2Camera_Fog : Component, IDrawSource
{
    /// <summary>Over all that the camera shows.</summary>
    static readonly SortKey over = SortKey.Of(Layers.Sorting.Length - 1, int.MaxValue, Material.UsualQueue, 0);

    public Texture? Texture2 { get; private set; }
    [Saved] public Color MultiColor { get; set; } = new(1, 1, 1);

    protected override void WhenEnabled()
    {
        Texture2 = Assets.Load<Texture>("Textures/Map/Map3DFog");
        DrawSources.Add(this);
    }

    protected override void WhenDisabled() => DrawSources.Remove(this);

    void IDrawSource.Draw(Camera? camera, DrawStream stream)
    {
        if (camera?.Owner == Owner && Texture2 is not null && API.Setting is { MainSceneFog: true }) stream.Cover(over, Texture2, MultiColor.ToColor32(), this);
    }
}

namespace Generation;

/// <summary>
/// The pictures from which a world is built. They are as large as the map, with one pixel for each tile. They are saved
/// in a folder, so that people can paint over them before the world is built.
/// </summary>
/// <param name="Region">All regions, each in its colour.</param>
/// <param name="Country">All provinces, each in its colour.</param>
/// <param name="SplatsMap">The ground of the land and the sea, in the colours of <see cref="LayerSetting"/>.</param>
/// <param name="Climate">The climate of each place, in the colours of <see cref="ClimateColor"/>.</param>
public sealed record Paintings(PaintedMap Region, PaintedMap Country, PaintedMap SplatsMap, PaintedMap Climate)
{
    const string Extension = ".png";

    public int Side => SplatsMap.Width;

    public static Paintings Load(string folder)
    {
        var all = new Paintings(
            Read(nameof(Region)),
            Read(nameof(Country)),
            Read(nameof(SplatsMap)),
            Read(nameof(Climate))
        );
        foreach (var map in new[] { all.Region, all.Country, all.SplatsMap, all.Climate })
            if (map.Width != all.Side || map.Height != all.Side || all.Side % RealmPage.Side != 0)
                throw new InvalidDataException(
                    $"All four pictures are squares of the same size, a multiple of {RealmPage.Side}."
                );
        return all;

        PaintedMap Read(string name) =>
            new(Texture.FromFile(File.ReadAllBytes(Path.Combine(folder, name + Extension))));
    }

    public void Save(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (
            var (name, map) in new[]
            {
                (nameof(Region), Region),
                (nameof(Country), Country),
                (nameof(SplatsMap), SplatsMap),
                (nameof(Climate), Climate),
            }
        )
            File.WriteAllBytes(Path.Combine(folder, name + Extension), map.ToTexture().ToPng());
    }

    /// <summary>Returns the ground of each tile. Under a river, it is that of the bank.</summary>
    public Ground[] Grounds()
    {
        var known = new Dictionary<Color32, Ground>();
        foreach (var layer in Enum.GetValues<Ground>())
            if (LayerSetting.HasColor((LayerSetting.TypeEnum)layer))
                known[LayerSetting.GetLayerColor((LayerSetting.TypeEnum)layer).ToColor32()] = layer;
        var grounds = new Ground[Side * Side];
        for (var at = 0; at < grounds.Length; at++)
        {
            var color = SplatsMap[at % Side, at / Side];
            grounds[at] = known.TryGetValue(color, out var ground) ? ground : Ground.DeepSea;
        }
        Grow.FillHoles(grounds, Side, static ground => ground == Ground.River);
        return grounds;
    }

    public bool IsRiver(int x, int y) => PaintedMap.Same(SplatsMap[x, y], river);

    static readonly Color32 river = LayerSetting.GetLayerColor(LayerSetting.TypeEnum.River).ToColor32();
}

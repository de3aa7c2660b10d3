namespace Generation;

/// <summary>Pictures of the shape of an island. Like those of the map, their rows begin at the top.</summary>
public static class IslandShape
{
    public static Texture OfFile(string file)
    {
        var painted = new PaintedMap(Texture.FromFile(File.ReadAllBytes(file)));
        var picture = new Texture(painted.Width, painted.Height);
        for (var y = 0; y < painted.Height; y++)
        for (var x = 0; x < painted.Width; x++)
            picture.Set(x, y, painted[x, y].ToColor());
        return picture;
    }

    /// <summary>Returns the land of the game's own world, as a small picture.</summary>
    public static Texture OfOwnWorld()
    {
        const int side = 256;
        const int step = AreaGrid.MapSize / side;
        var realm = RealmSource.Realm;
        var picture = new Texture(side, side);
        for (var y = 0; y < side; y++)
        for (var x = 0; x < side; x++)
            picture.Set(
                x,
                y,
                new(1, 1, 1, realm.GroundOf(realm.Grid.AreaAt(x * step, y * step)) == Ground.DeepSea ? 0 : 1)
            );
        return picture;
    }
}

namespace Common;

/// <summary>
/// The ground of each tile. Its area decides the kind of land, but coasts, woods and hills follow finer lines than the
/// borders of areas.
/// </summary>
sealed class RealmLand(Realm realm)
{
    /// <summary>How far coasts and other borders of the land can be away from those of their areas, in tiles.</summary>
    const int MaxBorderShift = 5;

    /// <summary>The smallest open land around a city, as the square of its radius in tiles.</summary>
    const int CityRoom = 12;

    /// <summary>Returns the ground itself, even where a river covers it.</summary>
    public Ground At(int x, int y)
    {
        var noise = realm.Noise;
        var nearbyArea = realm.Grid.AreaAt(OntoMap(x + Shift(salt: 20)), OntoMap(y + Shift(salt: 21)));
        var ground = realm.GroundOf(nearbyArea);
        if (ground == Ground.DeepSea)
            return ground;

        // Random values up to SeedNoise.MaxSmooth, which decide where patches of other ground lie within the area.
        int fine = noise.Smooth(x, y, cell: 9, salt: 22);
        int broad = noise.Smooth(x, y, cell: 31, salt: 23);
        int patch = (broad * 3 + fine) / 4;
        var (cityX, cityY) = realm.CentreOf(nearbyArea);
        int right = x - cityX;
        int down = y - cityY;
        var isBesideCity = right * right + down * down < CityRoom + fine / 64;
        if (isBesideCity && ground is not (Ground.Mountain or Ground.SnowMountain))
            return ground switch
            {
                Ground.Jungle or Ground.Hill => Ground.Grass,
                Ground.Beach => Ground.GrassLow,
                _ => ground,
            };
        return ground switch
        {
            Ground.Grass when patch > 650 => Ground.Jungle,
            Ground.Grass when patch < 370 => Ground.GrassLow,
            Ground.Jungle when patch < 400 => Ground.Grass,
            Ground.Jungle when broad > 860 => Ground.Swamp,
            Ground.Hill when patch > 640 => Ground.Jungle,
            Ground.Hill when patch < 420 => Ground.Grass,
            Ground.Mountain when patch < 240 => Ground.Hill,
            Ground.SnowMountain when patch < 240 => Ground.Snow,
            Ground.Desert when patch > 640 => Ground.DryLand,
            Ground.Desert when patch < 360 => Ground.SandyLand,
            Ground.Snow when patch > 700 => Ground.SnowMountain,
            Ground.Beach when fine > 420 => Ground.GrassLow,
            _ => ground,
        };

        int Shift(int salt) =>
            noise.Smooth(x, y, cell: 9, salt) * (2 * MaxBorderShift) / SeedNoise.MaxSmooth - MaxBorderShift;
    }

    /// <summary>
    /// Returns whether a tile belongs to a river or lake. Water must cover at least three of its corners for that.
    /// </summary>
    public bool IsRiver(int x, int y)
    {
        var right = OntoMap(x + 1);
        var down = OntoMap(y + 1);
        var dry = (IsWater(x, y) ? 0 : 1) + (IsWater(right, y) ? 0 : 1);
        return dry < 2 && dry + (IsWater(x, down) ? 0 : 1) + (IsWater(right, down) ? 0 : 1) < 2;
    }

    /// <summary>Returns whether a river or a lake covers the land.</summary>
    public bool IsWater(int x, int y) => realm.Rivers.At(x, y) && At(x, y) != Ground.DeepSea;

    static int OntoMap(int coordinate) => Math.Clamp(coordinate, 0, AreaGrid.MapSize - 1);
}

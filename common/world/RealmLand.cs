namespace Common;

/// <summary>
/// What covers each tile. Its area says what kind of land it is; coasts, woods, hills, lakes and rivers follow finer lines than areas do.
/// </summary>
sealed class RealmLand(Realm realm)
{
    /// <summary>So far coasts and borders of a landscape stray from those of their areas, in tiles.</summary>
    const int Stray = 5;
    /// <summary>Round the middle of a city's area the land is open.</summary>
    const int CityRoom = 3;

    public Ground At(int x, int y)
    {
        var noise = realm.Noise;
        var strayed = realm.Grid.AreaAt(Within(x + Shift(20)), Within(y + Shift(21)));
        var ground = realm.GroundOf(strayed);
        if (ground == Ground.DeepSea) return ground;

        var (cityX, cityY) = realm.CentreOf(strayed);
        var open = Math.Abs(x - cityX) <= CityRoom && Math.Abs(y - cityY) <= CityRoom;
        if (!open && ground is not (Ground.Mountain or Ground.Desert or Ground.Beach) && IsWater(x, y)) return Ground.Lake;

        int fine = noise.Smooth(x, y, 7, 22), broad = noise.Smooth(x, y, 26, 23);
        if (open) (fine, broad) = (512, 512);
        return ground switch
        {
            Ground.Grass => broad > 640 && fine > 330 ? Ground.Jungle : broad < 330 && fine < 640 ? Ground.GrassLow : fine > 860 ? Ground.Hill : ground,
            Ground.Jungle => fine < 260 ? Ground.Grass : broad < 240 ? Ground.Swamp : ground,
            Ground.Hill => broad > 640 ? Ground.Jungle : fine < 380 ? Ground.Grass : ground,
            Ground.Mountain => fine < 250 || broad < 220 ? Ground.Hill : ground,
            Ground.Desert => broad > 660 ? Ground.DryLand : fine > 680 ? Ground.SandyLand : ground,
            Ground.Snow => broad > 690 && fine > 300 ? Ground.SnowMountain : ground,
            Ground.Beach => fine > 420 ? Ground.GrassLow : ground,
            _ => ground,
        };

        int Shift(int salt) => noise.Smooth(x, y, 9, salt) * (2 * Stray) / 1023 - Stray;
    }

    /// <summary>Lakes lie in hollows; a river follows the line where a wide slope changes sides.</summary>
    bool IsWater(int x, int y)
    {
        const int hollow = 150, middle = 512;
        if (realm.Noise.Smooth(x, y, 34, 24) < hollow) return true;
        var side = Slope(x, y) > middle;
        return side != Slope(x + 1, y) > middle || side != Slope(x, y + 1) > middle;
    }

    int Slope(int x, int y) => (realm.Noise.Smooth(x, y, 190, 25) * 5 + realm.Noise.Smooth(x, y, 23, 26)) / 6;

    static int Within(int at) => Math.Clamp(at, 0, AreaGrid.MapSize - 1);
}

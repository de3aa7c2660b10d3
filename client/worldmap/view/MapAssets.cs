using System.Globalization;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>Assets of the world map that are made from others: which picture shows what, the materials of the ground, atlases.</summary>
public sealed class MapAssets : IAssetSource
{
    const string Ground = "Textures/Map/Terrain/", LinesOf = "Prefabs/Map/UIAtlas/Line";
    const int Climates = 4, Levels = 10, CityKinds = 10000;
    /// <summary>The climate in which snow lies.</summary>
    public const int Cold = Climates;

    /// <summary>What the map shows from its first frame on.</summary>
    public static IEnumerable<string> Pictures =>
    [
        MapSprites.Resources, MapSprites.Cities, MapSprites.Lines, MapSprites.Marks,
        .. Looks().Select(static look => MapSprites.CitiesOf(look.Style)).Distinct(),
        .. Grounds.Where(static kind => kind is not (LayerSetting.TypeEnum.ShallowSea or LayerSetting.TypeEnum.River)).Select(static kind => Ground + kind),
        Ground + "Variation",
    ];

    /// <summary>What comes up soon after: clouds, birds and fires.</summary>
    public static IEnumerable<string> LaterPictures => [SkyTemplates.Sheet, EffectTemplates.Sheet];

    static IEnumerable<LayerSetting.TypeEnum> Grounds => Enumerable.Range(0, TileMapData.MaxTerrainLayer).Select(static layer => (LayerSetting.TypeEnum)layer);

    public object? Open(string path, Type type) => path switch
    {
        TileMapResDefine.ResIDMapper => new ResIDMaper { mapData = [.. Resources(), .. RareLand(), .. Treasures(), .. Estates(), .. Forts(),
            .. Wonders(), .. StrangePlaces(), .. Cities()] },
        TileMapResDefine.LayerMaterailSettingPath => new LateAsset(Materials),
        TileMapResDefine.WarFog => new LateAsset(Fog),
        MapSprites.Marks when type.IsAssignableFrom(typeof(SceneObject)) && type != typeof(object) => new LateAsset(() => AtlasOf(path, path, "")),
        _ when path.StartsWith(ResourceDefine.TexturesPaths) && type == typeof(Material) => PathMaterial(path),
        TileMapResDefine.CityBuilds => new LateAsset(() => AtlasOf(path, MapSprites.Cities, "")),
        _ when path.StartsWith(LinesOf) && path != MapSprites.Lines => new LateAsset(() => AtlasOf(path, MapSprites.Lines, path[LinesOf.Length..] + "_")),
        _ => (SkyTemplates.Find(path) ?? EffectTemplates.Find(path)) is { } make ? new LateAsset(make) : null,
    };

    /// <summary>The arrows along a march.</summary>
    static LateAsset? PathMaterial(string path)
    {
        if (Assets.Load<Texture>(path) is not { } arrow) return null;
        return new(() => new Material(Shader.Named("Map/Path")!) { Name = path, Main = arrow });
    }

    /// <summary>Food, wood, iron and stone, by climate and by how rich they are.</summary>
    static IEnumerable<ResIDMaperPair> Resources()
    {
        const int ore = 3, lastKind = 4, muchOre = 3, glintFrames = 8;
        for (var kind = 1; kind <= lastKind; kind++)
            for (var level = 1; level <= Levels; level++)
                for (var climate = 1; climate <= Climates; climate++)
                {
                    var rich = level switch { < 4 => 1, < 7 => 2, < 9 => 3, _ => 4 };
                    yield return new()
                    {
                        ResID = ResIDMaper.IdOf(kind, level, climate), PrefabPath = MapSprites.Resources,
                        ResourceID = 100 * kind + 10 * LookOf(climate) + rich, Looks = rich < 3 ? 3 : 2, soundPath = WorkOn(kind),
                        ISAnimation = kind == ore && rich >= muchOre, FrameRate = glintFrames,
                        effectPrefabPath = kind == ore && rich >= muchOre ? EffectTemplates.OreGlintPath : "",
                    };
                }
    }

    /// <summary>What one hears who taps such land.</summary>
    static string WorkOn(int kind) => kind switch { 1 => "UI_Produce", 2 => "City_Timber", 3 or GreatPlaces.Gold => "City_Anvil", 4 => "City_Stone", _ => "" };

    /// <summary>1 green, 2 dry, 3 cold, for a climate that counts from 1.</summary>
    static int LookOf(int climate) => climate switch { 1 => 2, 4 => 3, _ => 1 };

    /// <summary>Veins of gold, special land and yards look the same everywhere.</summary>
    static IEnumerable<ResIDMaperPair> RareLand() =>
        from kind in Enumerable.Range(GreatPlaces.FirstSpecial, GreatPlaces.LastYard - GreatPlaces.FirstSpecial + 1).Where(GreatPlaces.Has)
        from level in Enumerable.Range(1, Levels)
        from climate in Enumerable.Range(0, Climates + 1)
        select new ResIDMaperPair
        {
            ResID = ResIDMaper.IdOf(kind, level, climate), PrefabPath = MapSprites.Resources, SpriteName = $"Land_{kind}",
            soundPath = WorkOn(kind), effectPrefabPath = kind == GreatPlaces.Gold ? EffectTemplates.GlintPath : "",
        };

    /// <summary>They look the same in all climates, however much is in them.</summary>
    static IEnumerable<ResIDMaperPair> Treasures()
    {
        const int mostClimates = Climates + 1;
        foreach (var (kind, picture) in ((int, int)[])[(139, 511), (140, 521), (171, 531), (172, 541), (163, 551), (164, 551), (165, 551), (166, 551)])
            for (var level = 1; level <= Levels; level++)
                for (var climate = 0; climate < mostClimates; climate++)
                    yield return new() { ResID = ResIDMaper.IdOf(kind, level, climate), PrefabPath = MapSprites.Resources, ResourceID = picture };
    }

    /// <summary>What lords build on their land, and the site where each of them rises.</summary>
    static IEnumerable<ResIDMaperPair> Estates()
    {
        foreach (var kind in API.Serial?.GetXmlSerializer<DPersonalBuildInfoSer>()?.GetAllBuildConfig() ?? [])
        {
            yield return Look(WorldCityLogic.Site, "Site");
            // Where all levels look alike, only the first is asked for.
            if (kind.SameImg) yield return Look(1, kind.GetMinLvInfo()?.UITexture);
            else foreach (var level in kind.lvInfoArr) yield return Look(level.Level, level.UITexture);

            ResIDMaperPair Look(int level, string? picture) =>
                new() { ResID = ResIDMaper.IdOf(CityKinds + kind.CityType, level, 0), PrefabPath = MapSprites.Cities, SpriteName = "Estate_" + picture };
        }
    }

    /// <summary>What alliances build: the same at each level.</summary>
    static IEnumerable<ResIDMaperPair> Forts() =>
        from kind in API.Serial?.GetXmlSerializer<DAllianceBuildSer>()?.GetDic().Values
        from look in ((int, string)[])[(WorldCityLogic.Site, "Estate_Site"), (1, "Fort_" + kind.TextureName)]
        select new ResIDMaperPair { ResID = ResIDMaper.IdOf(CityKinds + kind.Type, look.Item1, 0), PrefabPath = MapSprites.Cities, SpriteName = look.Item2 };

    static IEnumerable<ResIDMaperPair> Wonders() =>
        from wonder in API.Serial?.GetSerializer<MiracleTexturesSerializer>()?.All ?? []
        select new ResIDMaperPair { ResID = ResIDMaper.IdOf(CityKinds + wonder.ID, 1, 0), PrefabPath = wonder.ResPrefab, SpriteName = wonder.Name };

    /// <summary>Each kind has a look of its own.</summary>
    static IEnumerable<ResIDMaperPair> StrangePlaces() =>
        from kind in API.Serial?.GetXmlSerializer<Dbase_configSer>()?.Kinds ?? []
        select new ResIDMaperPair
        {
            ResID = ResIDMaper.IdOf(CityKinds + (int)CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY, 1, 0), subType = (ushort)kind,
            PrefabPath = MapSprites.Cities, SpriteName = "Strange_" + kind,
        };

    /// <summary>By kind, and a level that shows from then on. Without a climate: the same in all.</summary>
    static IEnumerable<ResIDMaperPair> Cities()
    {
        const int lastVillage = 62;
        var looks = Looks();
        foreach (var (from, to, picture) in ((CityType, CityType, int)[])
        [
            (CityType.CONF_CITY_TYPE_C_0, CityType.CONF_CITY_TYPE_C_1, 61), (CityType.CONF_CITY_TYPE_C_2, CityType.CONF_CITY_TYPE_C_3, 62),
            (CityType.CONF_CITY_TYPE_C_4, CityType.CONF_CITY_TYPE_A, 63), (CityType.CONF_CITY_TYPE_B, CityType.CONF_CITY_TYPE_S, 64),
            (CityType.CONF_CITY_TYPE_WONDER, CityType.CONF_CITY_TYPE_RUIN, 72), (CityType.CONF_CITY_TYPE_ISLAND, CityType.CONF_CITY_TYPE_ISLAND, 62),
            (CityType.CONF_CITY_TYPE_BIG_TREASURE, CityType.CONF_CITY_TYPE_BIG_TREASURE, 73),
            (CityType.CONF_CITY_TYPE_MIN, CityType.CONF_CITY_TYPE_PERSONAL_Max, 71),
        ])
            for (var kind = (int)from; kind <= (int)to; kind++)
            {
                yield return new() { ResID = ResIDMaper.IdOf(CityKinds + kind, 1, 0), PrefabPath = MapSprites.Cities, ResourceID = picture };
                if (kind > (int)CityType.CONF_CITY_TYPE_S) continue;
                // Dry and cold land; the larger cities are built for the heat already.
                foreach (var climate in picture > lastVillage ? [Climates] : (int[])[1, Climates])
                    yield return new()
                    {
                        ResID = ResIDMaper.IdOf(CityKinds + kind, 1, climate), PrefabPath = MapSprites.Cities, ResourceID = 10 * picture + LookOf(climate),
                    };
                foreach (var (style, pictures) in looks)
                    for (var level = 1; level <= Levels; level++)
                        foreach (var climate in (int[])[0, Cold])
                        {
                            var own = pictures[Math.Min(level / 3, pictures.Length - 1)];
                            yield return new()
                            {
                                ResID = ResIDMaper.IdOf(CityKinds + kind, level, climate),
                                PrefabPath = MapSprites.CitiesOf(style),
                                styleID = style,
                                // What is bought looks everywhere as it was sold.
                                ResourceID = climate == Cold && style == MapCity.PlayerStyle ? 10 * own + LookOf(Cold) : own,
                            };
                        }
            }
    }

    /// <summary>What players can choose for their cities, and the pictures by size.</summary>
    static (int Style, int[] Pictures)[] Looks() =>
    [
        .. from look in API.Serial?.GetXmlSerializer<StyleConfSerializer>()?.GetData(STYLE_TYPE.STYLE_TYPE_OUTER) ?? []
           select (look.ID, Array.ConvertAll(look.ImgArray, static name => int.Parse(name.AsSpan("res_".Length), CultureInfo.InvariantCulture))),
    ];

    static LayerMaterailSetting Materials()
    {
        var variation = Repeated("Variation");
        return new()
        {
            data = [.. from kind in Grounds
                where kind is not LayerSetting.TypeEnum.ShallowSea
                select new LayerMaterailSettingItem(kind, Material(kind))],
        };

        Material Material(LayerSetting.TypeEnum kind)
        {
            var shader = kind switch
            {
                LayerSetting.TypeEnum.DepthSea or LayerSetting.TypeEnum.Lake => "Map/Water",
                LayerSetting.TypeEnum.Beach => "Map/Shore",
                LayerSetting.TypeEnum.River => "Map/River",
                _ => "Map/Ground",
            };
            var picture = kind == LayerSetting.TypeEnum.River ? LayerSetting.TypeEnum.Lake : kind;
            var material = new Material(Shader.Named(shader)!) { Name = kind.ToString(), Main = Repeated(picture.ToString()) };
            material.Set(Shader.IdOf("_Variation"), variation);
            return material;
        }
    }

    static Material Fog() => new(Shader.Named("Map/Fog")!) { Main = Repeated("Variation") };

    static Texture? Repeated(string name)
    {
        var texture = Assets.Load<Texture>(Ground + name);
        if (texture is not null) texture.Wrap = Wrapping.Repeat;
        return texture;
    }

    /// <summary>The sprites of a sheet whose names begin so, without that beginning.</summary>
    static SceneObject AtlasOf(string name, string sheet, string beginning)
    {
        var holder = new SceneObject(name);
        var atlas = holder.Add<Atlas>();
        atlas.Use([.. Assets.Sprites(sheet).Where(sprite => sprite.Name.StartsWith(beginning))]);
        if (beginning != "") atlas.Items = [.. atlas.Items.Select(item => item with { Name = item.Name[beginning.Length..] })];
        return holder;
    }
}

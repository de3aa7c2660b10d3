using System.Globalization;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The source of the world map's assets that are made from others: the table of its pictures, the materials of the
/// ground, and atlases.
/// </summary>
public sealed class MapAssets : IAssetSource
{
    const string GroundFolder = "Textures/Map/Terrain/";
    const string LinesPrefix = "Prefabs/Map/UIAtlas/Line";

    // Climates are numbered from 1, as in Tile.resClimate.
    const int Climates = 4;
    const int DryClimate = 1 + (int)Climate.Tropical;
    const int Levels = 10;

    /// <summary>The climate in which snow lies.</summary>
    public const int ColdClimate = Climates;

    /// <summary>The pictures that the map needs from its first frame on.</summary>
    public static IEnumerable<string> Pictures =>
        [
            MapSprites.Resources,
            MapSprites.Cities,
            MapSprites.Lines,
            MapSprites.Marks,
            .. CityStyles().Select(static look => MapSprites.GetCitySheet(look.Style)).Distinct(),
            .. Grounds
                .Where(static kind => kind is not (LayerSetting.TypeEnum.ShallowSea or LayerSetting.TypeEnum.River))
                .Select(static kind => GroundFolder + kind),
            GroundFolder + "Variation",
        ];

    /// <summary>The pictures that the map needs soon after: those of the sky and of effects.</summary>
    public static IEnumerable<string> LaterPictures => [SkyTemplates.Sheet, EffectTemplates.Sheet];

    static IEnumerable<LayerSetting.TypeEnum> Grounds =>
        Enumerable.Range(0, TileMapData.MaxTerrainLayer).Select(static layer => (LayerSetting.TypeEnum)layer);

    public object? Open(string path, Type type) =>
        path switch
        {
            TileMapResDefine.ResIDMapper => new ResIDMaper
            {
                mapData =
                [
                    .. Resources(),
                    .. RareLand(),
                    .. Treasures(),
                    .. Estates(),
                    .. Forts(),
                    .. Wonders(),
                    .. StrangePlaces(),
                    .. Cities(),
                ],
            },
            TileMapResDefine.LayerMaterailSettingPath => new LateAsset(Materials),
            TileMapResDefine.WarFog => new LateAsset(CreateFog),
            MapSprites.Marks when type.IsAssignableFrom(typeof(SceneObject)) && type != typeof(object) => new LateAsset(
                () =>
                    CreateAtlas(path, path, prefix: "")
            ),
            _ when path.StartsWith(ResourceDefine.TexturesPaths) && type == typeof(Material) => PathMaterial(path),
            TileMapResDefine.CityBuilds => new LateAsset(() => CreateAtlas(path, MapSprites.Cities, prefix: "")),
            _ when path.StartsWith(LinesPrefix) && path != MapSprites.Lines => new LateAsset(() =>
                CreateAtlas(path, MapSprites.Lines, path[LinesPrefix.Length..] + "_")
            ),
            _ => (SkyTemplates.Find(path) ?? EffectTemplates.Find(path)) is { } create ? new LateAsset(create) : null,
        };

    /// <summary>Creates the material of the arrows along a march.</summary>
    static LateAsset? PathMaterial(string path)
    {
        if (Assets.Load<Texture>(path) is not { } arrow)
            return null;
        return new(() => new Material(Shader.Named("Map/Path")!) { Name = path, Main = arrow });
    }

    /// <summary>Returns the pictures of food, wood, iron and stone, by climate and by how rich the land is.</summary>
    static IEnumerable<ResIDMaperPair> Resources()
    {
        const int minRichnessOfShiningOre = 3;
        const int glintFrames = 8;
        for (var kind = (int)ResType.RESOURCE_TYPE_CROP; kind <= (int)ResType.RESOURCE_TYPE_STONE; kind++)
        for (var level = 1; level <= Levels; level++)
        for (var climate = 1; climate <= Climates; climate++)
        {
            var richness = GetRichness(level);
            var shines = kind == (int)ResType.RESOURCE_TYPE_METAL && richness >= minRichnessOfShiningOre;
            yield return new()
            {
                ResID = ResIDMaper.GetId(kind, level, climate),
                PrefabPath = MapSprites.Resources,
                ResourceID = 100 * kind + 10 * GetLook(climate) + richness,
                // There are three pictures for each look of poor land, and two for each of rich land.
                PictureCount = richness < 3 ? 3 : 2,
                soundPath = GetClickSound(kind),
                ISAnimation = shines,
                FrameRate = glintFrames,
                effectPrefabPath = shines ? EffectTemplates.OreGlintPath : "",
            };
        }
    }

    /// <summary>Returns how rich land of this level looks, from 1 to 4.</summary>
    static int GetRichness(int level) =>
        level switch
        {
            < 4 => 1,
            < 7 => 2,
            < 9 => 3,
            _ => 4,
        };

    /// <summary>Returns the sound for a click on this kind of land.</summary>
    static string GetClickSound(int kind) =>
        (ResType)kind switch
        {
            ResType.RESOURCE_TYPE_CROP => "UI_Produce",
            ResType.RESOURCE_TYPE_WOOD => "City_Timber",
            ResType.RESOURCE_TYPE_METAL or ResType.RESOURCE_TYPE_GUILD_MINE => "City_Anvil",
            ResType.RESOURCE_TYPE_STONE => "City_Stone",
            _ => "",
        };

    /// <summary>
    /// Returns the number of the pictures for a climate: 1 for green, 2 for dry and 3 for cold land.
    /// </summary>
    static int GetLook(int climate) =>
        climate switch
        {
            DryClimate => 2,
            ColdClimate => 3,
            _ => 1,
        };

    /// <summary>
    /// Returns the pictures of veins of gold, special land and yards, which look the same everywhere.
    /// </summary>
    static IEnumerable<ResIDMaperPair> RareLand() =>
        from kind in Enumerable
            .Range(GreatPlaces.FirstSpecial, GreatPlaces.LastYard - GreatPlaces.FirstSpecial + 1)
            .Where(GreatPlaces.IsRareLand)
        from level in Enumerable.Range(1, Levels)
        from climate in Enumerable.Range(ResIDMaper.AnyClimate, Climates + 1)
        select new ResIDMaperPair
        {
            ResID = ResIDMaper.GetId(kind, level, climate),
            PrefabPath = MapSprites.Resources,
            SpriteName = $"Land_{kind}",
            soundPath = GetClickSound(kind),
            effectPrefabPath = kind == GreatPlaces.Gold ? EffectTemplates.GlintPath : "",
        };

    /// <summary>
    /// Returns the pictures of treasures. They look the same in all climates, however much they contain.
    /// </summary>
    static IEnumerable<ResIDMaperPair> Treasures()
    {
        foreach (
            var (kind, picture) in new (ResType, int)[]
            {
                (ResType.RESOURCE_TYPE_ROBBERS, 511),
                (ResType.RESOURCE_TYPE_PRECIOUS, 521),
                (ResType.RESOURCE_TYPE_SPRING, 531),
                (ResType.RESOURCE_TYPE_EXP, 541),
                (ResType.RESOURCE_TYPE_ATK_RES, 551),
                (ResType.RESOURCE_TYPE_DEF_RES, 551),
                (ResType.RESOURCE_TYPE_DEVELOP_RES, 551),
                (ResType.RESOURCE_TYPE_POLICY_RES, 551),
            }
        )
            for (var level = 1; level <= Levels; level++)
            for (var climate = ResIDMaper.AnyClimate; climate <= Climates; climate++)
                yield return new()
                {
                    ResID = ResIDMaper.GetId((int)kind, level, climate),
                    PrefabPath = MapSprites.Resources,
                    ResourceID = picture,
                };
    }

    /// <summary>Returns the pictures of players' buildings on their land, and of the building sites.</summary>
    static IEnumerable<ResIDMaperPair> Estates()
    {
        foreach (var kind in API.Serial?.GetXmlSerializer<DPersonalBuildInfoSer>()?.GetAllBuildConfig() ?? [])
        {
            yield return CreatePicture(WorldCityLogic.SiteLevel, "Site");
            // If all levels look the same, only the first one is ever looked up.
            if (kind.SameImg)
                yield return CreatePicture(level: 1, kind.GetMinLvInfo()?.UITexture);
            else
                foreach (var level in kind.lvInfoArr)
                    yield return CreatePicture(level.Level, level.UITexture);

            ResIDMaperPair CreatePicture(int level, string? picture) =>
                new()
                {
                    ResID = ResIDMaper.GetBuildingId(kind.CityType, level),
                    PrefabPath = MapSprites.Cities,
                    SpriteName = "Estate_" + picture,
                };
        }
    }

    /// <summary>
    /// Returns the pictures of the alliances' buildings and of their building sites. All levels of a building look the
    /// same.
    /// </summary>
    static IEnumerable<ResIDMaperPair> Forts() =>
        from kind in API.Serial?.GetXmlSerializer<DAllianceBuildSer>()?.GetDic().Values
        from look in new (int Level, string Sprite)[]
        {
            (WorldCityLogic.SiteLevel, "Estate_Site"),
            (1, "Fort_" + kind.TextureName),
        }
        select new ResIDMaperPair
        {
            ResID = ResIDMaper.GetBuildingId(kind.Type, look.Level),
            PrefabPath = MapSprites.Cities,
            SpriteName = look.Sprite,
        };

    static IEnumerable<ResIDMaperPair> Wonders() =>
        from wonder in API.Serial?.GetSerializer<MiracleTexturesSerializer>()?.All ?? []
        select new ResIDMaperPair
        {
            ResID = ResIDMaper.GetBuildingId(wonder.ID),
            PrefabPath = wonder.ResPrefab,
            SpriteName = wonder.Name,
        };

    /// <summary>Returns the pictures of singularities. Each kind has its own.</summary>
    static IEnumerable<ResIDMaperPair> StrangePlaces() =>
        from kind in API.Serial?.GetXmlSerializer<Dbase_configSer>()?.Kinds ?? []
        select new ResIDMaperPair
        {
            ResID = ResIDMaper.GetBuildingId((int)CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY),
            subType = (ushort)kind,
            PrefabPath = MapSprites.Cities,
            SpriteName = "Strange_" + kind,
        };

    /// <summary>
    /// Returns the pictures of cities, and the usual ones of other buildings. Pictures without a climate are for all
    /// climates that have none of their own.
    /// </summary>
    static IEnumerable<ResIDMaperPair> Cities()
    {
        const int lastVillage = 62;
        var styles = CityStyles();
        foreach (
            var (from, to, picture) in new (CityType, CityType, int)[]
            {
                (CityType.CONF_CITY_TYPE_C_0, CityType.CONF_CITY_TYPE_C_1, 61),
                (CityType.CONF_CITY_TYPE_C_2, CityType.CONF_CITY_TYPE_C_3, 62),
                (CityType.CONF_CITY_TYPE_C_4, CityType.CONF_CITY_TYPE_A, 63),
                (CityType.CONF_CITY_TYPE_B, CityType.CONF_CITY_TYPE_S, 64),
                (CityType.CONF_CITY_TYPE_WONDER, CityType.CONF_CITY_TYPE_RUIN, 72),
                (CityType.CONF_CITY_TYPE_ISLAND, CityType.CONF_CITY_TYPE_ISLAND, 62),
                (CityType.CONF_CITY_TYPE_BIG_TREASURE, CityType.CONF_CITY_TYPE_BIG_TREASURE, 73),
                (CityType.CONF_CITY_TYPE_MIN, CityType.CONF_CITY_TYPE_PERSONAL_Max, 71),
            }
        )
            for (var kind = (int)from; kind <= (int)to; kind++)
            {
                yield return new()
                {
                    ResID = ResIDMaper.GetBuildingId(kind),
                    PrefabPath = MapSprites.Cities,
                    ResourceID = picture,
                };
                if (kind > (int)CityType.CONF_CITY_TYPE_S)
                    continue;
                // Add pictures for dry and cold land. The larger cities need none for dry land, because they are built
                // for the heat already.
                foreach (var climate in picture > lastVillage ? [ColdClimate] : new int[] { DryClimate, ColdClimate })
                    yield return new()
                    {
                        ResID = ResIDMaper.GetBuildingId(kind, level: 1, climate),
                        PrefabPath = MapSprites.Cities,
                        ResourceID = 10 * picture + GetLook(climate),
                    };
                foreach (var (style, pictures) in styles)
                foreach (var playersCity in PlayersCities(kind, style, pictures))
                    yield return playersCity;
            }
    }

    /// <summary>Returns the pictures of a kind of city in a style that players can choose.</summary>
    /// <param name="pictures">The numbers of the style's pictures, by size.</param>
    static IEnumerable<ResIDMaperPair> PlayersCities(int kind, int style, int[] pictures)
    {
        const int levelsPerPicture = 3;
        for (var level = 1; level <= Levels; level++)
        {
            var picture = pictures[Math.Min(level / levelsPerPicture, pictures.Length - 1)];
            yield return CreatePicture(level, ResIDMaper.AnyClimate, picture);
            // A style that players buy looks the same in every climate.
            var coldPicture = style == MapCity.PlayerStyle ? 10 * picture + GetLook(ColdClimate) : picture;
            yield return CreatePicture(level, ColdClimate, coldPicture);
        }

        ResIDMaperPair CreatePicture(int level, int climate, int picture) =>
            new()
            {
                ResID = ResIDMaper.GetBuildingId(kind, level, climate),
                PrefabPath = MapSprites.GetCitySheet(style),
                styleID = style,
                ResourceID = picture,
            };
    }

    /// <summary>Returns the styles that players can choose for their cities, with the pictures by size.</summary>
    static (int Style, int[] Pictures)[] CityStyles() =>
        [
            .. from look in API.Serial?.GetXmlSerializer<StyleConfSerializer>()?.GetData(STYLE_TYPE.STYLE_TYPE_OUTER)
                ?? []
            select (
                look.ID,
                Array.ConvertAll(look.ImgArray, static name =>
                    int.Parse(name.AsSpan("res_".Length), CultureInfo.InvariantCulture)
                )
            ),
        ];

    static LayerMaterailSetting Materials()
    {
        var variation = LoadRepeated("Variation");
        return new()
        {
            data =
            [
                .. from kind in Grounds
                where kind is not LayerSetting.TypeEnum.ShallowSea
                select new LayerMaterailSettingItem(kind, CreateMaterial(kind)),
            ],
        };

        Material CreateMaterial(LayerSetting.TypeEnum kind)
        {
            var shader = kind switch
            {
                LayerSetting.TypeEnum.DepthSea or LayerSetting.TypeEnum.Lake => "Map/Water",
                LayerSetting.TypeEnum.Beach => "Map/Shore",
                LayerSetting.TypeEnum.River => "Map/River",
                _ => "Map/Ground",
            };
            var picture = kind == LayerSetting.TypeEnum.River ? LayerSetting.TypeEnum.Lake : kind;
            var material = new Material(Shader.Named(shader)!)
            {
                Name = kind.ToString(),
                Main = LoadRepeated(picture.ToString()),
            };
            material.Set(Shader.IdOf("_Variation"), variation);
            return material;
        }
    }

    static Material CreateFog() => new(Shader.Named("Map/Fog")!) { Main = LoadRepeated("Variation") };

    static Texture? LoadRepeated(string name)
    {
        var texture = Assets.Load<Texture>(GroundFolder + name);
        if (texture is not null)
            texture.Wrap = Wrapping.Repeat;
        return texture;
    }

    /// <summary>
    /// Creates an atlas of all sprites on a sheet whose names begin with the given text, and removes that text from
    /// their names.
    /// </summary>
    static SceneObject CreateAtlas(string name, string sheet, string prefix)
    {
        var holder = new SceneObject(name);
        var atlas = holder.Add<Atlas>();
        atlas.SetSprites([.. Assets.Sprites(sheet).Where(sprite => sprite.Name.StartsWith(prefix))]);
        if (prefix != "")
            atlas.Items = [.. atlas.Items.Select(item => item with { Name = item.Name[prefix.Length..] })];
        return holder;
    }
}

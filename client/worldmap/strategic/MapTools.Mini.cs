/*
 * Builds the pictures of the small map piece by piece. CreateSmallMapPiece places two hidden
 * pictures at one position and starts a load for each. When a load ends, OnSmallMapPictureLoaded
 * gives the picture its texture and a new material, and only then shows it. The materials take
 * their tables from the states that CreateLayers makes, and from fogTable, so what they show
 * depends on what exists at that moment.
 */
namespace Ordovan.GameLogic.Tools;

// The pieces of the small map on the main screen. Each has two pictures: the land, and above it what is held and
// explored.
public sealed partial class MapTools
{
    const string MiniProvinceShaderName = "Unlit/MapMiniProvinceShader";
    const string MiniCountryShaderName = "Unlit/MapMiniCountyShaderName";

    const float fMiniProvinceMapAlpha = 0.3f;
    const float fMiniCountryAlpha = 0.5f;

    static readonly Color COUNTYLINECOLOR = new(0.447f, 0.365f, 0.259f);
    static readonly Color Mini_ProvinceLineColor = new(0, 0, 0);
    static readonly Color Mini_OceanLineColor = FromRgb(71, 142, 223);
    static readonly Color Mini_ProvinceBackColor = FromRgb(209, 182, 127);
    static readonly int villageTexture = Shader.IdOf("_VillageStateFogTex");
    static readonly int fogTexture = Shader.IdOf("_FogTex");
    static readonly int fogInfoTexture = Shader.IdOf("_FogInfoTex");
    static readonly int alpha = Shader.IdOf("_Alpha");
    static readonly int lineColor = Shader.IdOf("_LineColor");
    static readonly int riverColor = Shader.IdOf("_RiverColor");
    static readonly int oceanColor = Shader.IdOf("_OceanColor");
    static readonly int oceanLineColor = Shader.IdOf("_OceanLineColor");
    static readonly int provinceLineColor = Shader.IdOf("_ProvinceLineColor");
    static readonly int provinceBack = Shader.IdOf("_ProvinceBack");

    /// <summary>
    /// Holder materials that were made while fogTable was null, and so still lack that table.
    /// </summary>
    readonly List<Material> waitingForFog = [];

    /// <summary>
    /// Filled at the first use of TexFogEffect. A load that returns null isn't remembered, so the
    /// next use tries again.
    /// </summary>
    Texture? mTexFogEffect;
    public Texture? TexFogEffect => mTexFogEffect ??= Helper.Asset.LoadAsset<Texture>(StrategicMapSource.Clouds);

    /// <summary>
    /// Uses the same scale of 1 and the same side as GetSmallMapPieces, so that the chosen pieces
    /// and their positions agree.
    /// </summary>
    public static Vector2 GetSmallMapPosition(IntVector2 viewPos, int number) =>
        GetPiecePosition(viewPos, number, scale: 1, SmallPieceSide);

    /// <summary>
    /// Returns the picture of the land and the one above it. They appear when their data has loaded, and the caller has
    /// to destroy them.
    /// </summary>
    public List<CRawImage> CreateSmallMapPiece(IntVector2 viewPos, int number, Transform parent)
    {
        var position = GetSmallMapPosition(viewPos, number);
        return
        [
            CreateSmallMapPicture(position, number, parent, MapLevel.PROVINCE),
            CreateSmallMapPicture(position, number, parent, MapLevel.COUNTY),
        ];
    }

    CRawImage CreateSmallMapPicture(Vector2 position, int number, Transform parent, MapLevel level)
    {
        var image = CreatePicture(GetLayerName(level) + number, new(SmallPieceSide), parent);
        image.Box.AnchoredPosition = position;
        // Stays hidden until the texture and material are set.
        image.Owner.SetActive(false);
        var (column, row) = GetGridPosition(number, SmallPieceSide);
        // Column and row take two digits each: column 3 and row 12 add "0312" to the prefix. The
        // level isn't in the name, so both pictures load the same texture and differ only by
        // material.
        var piece = $"{ResourceDefine.AREAFRAGINDEX}{column:00}{row:00}";
        Helper.Asset.LoadAssetAsync<Texture>(piece, (asset, _, _) =>
            OnSmallMapPictureLoaded(asset as Texture, image, level)
        );
        return image;
    }

    void OnSmallMapPictureLoaded(Texture? texture, CRawImage image, MapLevel level)
    {
        // The piece has left the small map while its texture was loading.
        if (!image.Alive)
            return;
        // Also null if the asset isn't a Texture. The picture then stays hidden.
        if (texture is null)
        {
            LogHelper.LogError($"The small map's piece \"{image.Name}\" is missing.");
            return;
        }
        image.Texture = texture;
        image.Material = level == MapLevel.PROVINCE ? CreateLandMaterial() : CreateHolderMaterial();
        image.Owner.SetActive(true);
    }

    Material CreateLandMaterial()
    {
        var material = new Material(Helper.Asset.LoadShader(MiniProvinceShaderName)!);
        // Without a provinceState, as before CreateLayers or after Destroy, the material gets its
        // colours but no province table.
        provinceState?.SetMaterial(material, areaMapTexture);
        material.Set(alpha, fMiniProvinceMapAlpha);
        material.Set(riverColor, ToVector(RIVERCOLOR));
        material.Set(oceanColor, ToVector(OCEANCOLOR));
        material.Set(oceanLineColor, ToVector(Mini_OceanLineColor));
        material.Set(provinceLineColor, ToVector(Mini_ProvinceLineColor));
        material.Set(provinceBack, ToVector(Mini_ProvinceBackColor));
        return material;
    }

    Material CreateHolderMaterial()
    {
        var material = new Material(Helper.Asset.LoadShader(MiniCountryShaderName)!);
        countyState?.SetMaterial(material, areaMapTexture);
        // The two states fill different texture slots of one material, so neither overwrites the
        // other.
        countySideState?.SetMaterial(material, villageTexture);
        material.Set(alpha, fMiniCountryAlpha);
        material.Set(lineColor, ToVector(COUNTYLINECOLOR));
        if (TexFogEffect is { } fogPicture)
            material.Set(fogTexture, fogPicture);
        // A piece can load before the fog table does. Its material is then kept in the list
        // instead of being given a null table.
        if (fogTable is not null)
            material.Set(fogInfoTexture, fogTable);
        else
            waitingForFog.Add(material);
        return material;
    }

    static Vector4 ToVector(Color color) => new(color.R, color.G, color.B, color.A);
}

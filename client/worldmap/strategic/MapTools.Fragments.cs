namespace Ordovan.GameLogic.Tools;

// The pieces of the map. They are created when they come into view, and go to a pool when they leave it.
public sealed partial class MapTools
{
    const string Paper = "_PAPER";

    static readonly int paintedWorld = Shader.IdOf("_World");
    static readonly int paintedLand = Shader.IdOf("_Land");
    static readonly int areaMapTexture = Shader.IdOf("_AreaMapTex");
    static readonly int mainTexture = Shader.IdOf("_MainTex");
    static readonly int stateTexture = Shader.IdOf("_StateTex");
    static readonly int superSide = Shader.IdOf("_SuperSide");
    static readonly int pieceOfMap = Shader.IdOf("_Piece");

    /// <summary>The pictures of the pieces, by the number of the piece, then by layer.</summary>
    readonly Dictionary<int, Dictionary<MapLevel, CRawImage>> pictures = [];

    /// <summary>
    /// The tile in the middle of the layers. Pieces that load late are placed by it, because the map may have moved
    /// meanwhile.
    /// </summary>
    IntVector2 layersMiddle;

    /// <summary>Shows a piece of the map, and loads it if necessary.</summary>
    /// <param name="middle">The tile in the middle of the layers.</param>
    /// <param name="level">The layer of a large piece. A small piece has a picture on each of its two layers.</param>
    public void ShowPiece(IntVector2 middle, int number, MapLevel level)
    {
        layersMiddle = middle;
        if (IsOfLargePieces(level))
            ShowPicture(number, level);
        else
        {
            ShowPicture(number, MapLevel.PROVINCE);
            ShowPicture(number, MapLevel.COUNTY);
        }
    }

    static bool IsOfLargePieces(MapLevel level) => level is MapLevel.WOLRD or MapLevel.CreateRole_ChooseProvince;

    /// <summary>Returns the side of a layer's pieces in tiles.</summary>
    static int GetSideOfPieces(MapLevel level) => IsOfLargePieces(level) ? LargePieceSide : SmallPieceSide;

    void ShowPicture(int number, MapLevel level)
    {
        var oldImage = MapPoolManager
            .INSTANCE.GetFromPool(MapPoolManager.GetPoolNameByType(level), number)
            ?.Get<CRawImage>()
            ?? pictures.GetValueOrDefault(number)?.GetValueOrDefault(level);
        if (oldImage is { Alive: true })
        {
            oldImage.Owner.SetActive(true);
            PlacePicture(oldImage, number, level);
            return;
        }
        var side = GetSideOfPieces(level);
        var path = IsOfLargePieces(level) ? ResourceDefine.AREA_BIG_SIDE_FRAGINDEX : ResourceDefine.AREAFRAGINDEX;
        var image = CreatePicture(GetLayerName(level) + number, GetSize(side), layerParents[level]);
        image.Owner.SetActive(false);
        var (column, row) = GetGridPosition(number, side);
        Helper.Asset.LoadAssetAsync<Texture>($"{path}{column:00}{row:00}", (asset, _, _) =>
            OnPictureLoaded(asset as Texture, image, level, number)
        );
    }

    void OnPictureLoaded(Texture? texture, CRawImage image, MapLevel level, int number)
    {
        if (!image.Alive)
        {
            // The map was closed while the piece was loading.
            Helper.Asset.UnLoadAsset(texture);
            return;
        }
        if (texture is not null)
        {
            SetPictureMaterial(level, image, texture);
            var piece = GetPartOfWorld(number, GetSideOfPieces(level));
            image.Material?.Set(pieceOfMap, new Vector4(piece.X, piece.Y, piece.Width, piece.Height));
        }
        image.Owner.SetActive(true);
        PlacePicture(image, number, level);
    }

    /// <summary>Gives a piece its texture and a material of its own, because two textures can't share one.</summary>
    void SetPictureMaterial(MapLevel level, CRawImage image, Texture texture)
    {
        image.Texture = texture;
        image.Material = level switch
        {
            MapLevel.PROVINCE => ShowPaintedWorld(CreateLandMaterial()),
            MapLevel.COUNTY => ShowPaintedWorld(CreateHolderMaterial()),
            _ => CreatePaintedMaterial(level),
        };
        image.Material?.Set(mainTexture, texture);
    }

    /// <summary>
    /// Returns the material of the painted world. Its colours show what is explored or, while a player chooses a
    /// province, how much room each one has.
    /// </summary>
    Material? CreatePaintedMaterial(MapLevel level)
    {
        paintedWorldMaterial ??= Helper.Asset.LoadAsset<Material>(StrategicMapSource.PaintedWorld);
        if (paintedWorldMaterial is null)
            return null;
        var material = new Material(paintedWorldMaterial);
        if (ProvinceColors is not null)
            material.Set(areaMapTexture, ProvinceColors);
        material.Set(stateTexture, level == MapLevel.WOLRD ? worldState : RoomColors);
        material.Set(superSide, ToVector(ProvinceFogSuperRegionSide));
        return material;
    }

    /// <summary>Changes a material of the small map, so that its pieces show parts of the painted world.</summary>
    static Material ShowPaintedWorld(Material material)
    {
        material[Paper] = true;
        material.Set(paintedWorld, Helper.Asset.LoadAsset<Texture>(StrategicMapSource.World));
        material.Set(paintedLand, Helper.Asset.LoadAsset<Texture>(StrategicMapSource.Land));
        return material;
    }

    /// <summary>Hides all pieces before the scale changes. They are shown again when they are requested.</summary>
    public void HidePieces()
    {
        foreach (var image in pictures.Values.SelectMany(static levels => levels.Values))
            if (image.Alive)
                image.Owner.SetActive(false);
    }

    public static string GetLayerName(MapLevel level) =>
        level switch
        {
            MapLevel.WOLRD => "World",
            MapLevel.PROVINCE or MapLevel.CreateRole_ChooseProvince => "Province",
            MapLevel.CITY => "City",
            MapLevel.COUNTY => "Country",
            MapLevel.PreLoadTexture => "PreLoadTexture",
            _ => "",
        };

    /// <summary>Moves a picture to its place on its layer.</summary>
    void PlacePicture(CRawImage image, int number, MapLevel level)
    {
        var side = GetSideOfPieces(level);
        image.Box.Size = GetSize(side);
        image.Box.LocalPosition = new(GetPiecePosition(layersMiddle, number, Scale, side), 0);
        if (!pictures.TryGetValue(number, out var levels))
            pictures[number] = levels = [];
        // Destroy the other copy of a piece that was requested again while it was loading.
        if (levels.TryGetValue(level, out var duplicate) && duplicate != image && duplicate.Alive)
        {
            duplicate.Material = null;
            EngineObject.Destroy(duplicate.Owner);
        }
        levels[level] = image;
    }

    /// <summary>
    /// Moves a piece that has left the window to its pool. If the pool is full, the piece unused for longest is
    /// destroyed.
    /// </summary>
    public void RemovePiece(int number)
    {
        if (!pictures.TryGetValue(number, out var levels))
            return;
        foreach (var (level, image) in levels)
        {
            if (!image.Alive)
                continue;
            if (
                MapPoolManager.INSTANCE.AddItem(MapPoolManager.GetPoolNameByType(level), number, image.Owner)
                is not { mGameobj: { Alive: true } oldObject } evicted
            )
                continue;
            if (oldObject.Get<CRawImage>() is { } oldImage)
            {
                Helper.Asset.UnLoadAsset(oldImage.Texture);
                oldImage.Material = null;
            }
            EngineObject.Destroy(oldObject);
            // Remove only the entry of this layer, because pieces of other layers have the same number.
            if (evicted.mObjectNo != number && pictures.TryGetValue(evicted.mObjectNo, out var others))
                others.Remove(level);
        }
    }

    /// <summary>Returns the position of a piece's middle on a layer whose middle shows the given tile.</summary>
    public static Vector2 GetPiecePosition(IntVector2 viewPos, int number, float scale, int side)
    {
        var (column, row) = GetGridPosition(number, side);
        return new(scale * (column * side + side / 2 - viewPos.x), scale * (viewPos.y - (row * side + side / 2)));
    }

    /// <summary>
    /// Returns the part of the painted world that a piece covers, as texture coordinates. X is lower by 1, which makes
    /// no difference, because the shaders only use its fraction.
    /// </summary>
    public static Rect GetPartOfWorld(int number, int side)
    {
        var columns = AreaGrid.MapSize / side;
        var (column, row) = GetGridPosition(number, side);
        var size = (float)side / AreaGrid.MapSize;
        return new((float)column / columns - 1, 1 - (row + 1f) / columns, size, size);
    }

    static (int Column, int Row) GetGridPosition(int number, int side) =>
        ((number - 1) % (AreaGrid.MapSize / side), (number - 1) / (AreaGrid.MapSize / side));

    Vector2 GetSize(int side) => new(side * Scale);
}

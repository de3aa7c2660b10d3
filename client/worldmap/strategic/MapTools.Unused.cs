/*
 * Forwards each old name to the member that does the work, and keeps no state of its own. The
 * properties hand out the map's own lists and dictionaries, not copies, so a change made through
 * them changes the map. Some methods take a path or a side that they don't pass on, and a few swap
 * the order of their arguments. A change in the behaviour of a target therefore shows here at
 * once.
 */
namespace Ordovan.GameLogic.Tools;

// Other names for members, which nothing uses yet. A "fragment" is a piece of the map.
public sealed partial class MapTools
{
    // ---------- pieces

    public const int nSmallFragment = SmallPieceSide;
    /// <summary>
    /// One large piece covers 4 by 4 small ones, as 1024 / 256 = 4.
    /// </summary>
    public const int nBigFragment = LargePieceSide;
    Dictionary<MapLevel, Transform> mTranParentDic => layerParents;
    public Dictionary<int, Dictionary<MapLevel, CRawImage>> AreaFragmentListDic => pictures;
    public List<int> FragmentNumbers => ShownPieces;

    public void SetParentTrans(MapLevel level, Transform parent) => SetLayerParent(level, parent);

    public void ClearScalePart() => ForgetPieces();

    static CRawImage CreateAreaImage(string name, Vector2 size, Transform parent) => CreatePicture(name, size, parent);

    /// <summary>
    /// Replaces the list instead of adding to it, and keeps the caller's list itself. Ask for the
    /// new and the outgoing pieces first: both are found by comparison with ShownPieces, so
    /// afterwards both results would be empty for the same numbers.
    /// </summary>
    public void AddOldFragments(List<int> numbers) => ShownPieces = numbers;

    /// <summary>
    /// With 1, 2 and 3 shown and 2, 3 and 4 given, the result is 4.
    /// </summary>
    public List<int> GetNewMapFragments(List<int> numbers) => GetNewPieces(numbers);

    /// <summary>
    /// With 1, 2 and 3 shown and 2, 3 and 4 given, the result is 1.
    /// </summary>
    public List<int> GetOutMapFragments(List<int> numbers) => GetPiecesOutOfView(numbers);

    /// <summary>
    /// Swaps the arguments, because OnlyInFirst keeps what is only in its first list. Old 1, 2 and
    /// current 2, 3 give 3. If old is null the result is empty, not the whole current list.
    /// </summary>
    public static List<int> GetNewNumbers(List<int>? old, List<int>? current) => OnlyInFirst(current, old);

    public static List<int> GetOutNumbers(List<int>? old, List<int>? current) => OnlyInFirst(old, current);

    /// <summary>Shows a piece. Its path and its size follow from the layer.</summary>
    public void CreateAreaFragmentTexture(IntVector2 viewPos, int number, MapLevel level, string path, int side) =>
        ShowPiece(viewPos, number, level);

    /// <summary>
    /// The path and side have no effect; only the number and level are passed on.
    /// </summary>
    void CreateAreaFragmentByLevel(int number, MapLevel level, string path, int side) => ShowPicture(number, level);

    void OnAreaTextureLoadComplete(Texture? texture, CRawImage image, MapLevel level, int number, int side) =>
        OnPictureLoaded(texture, image, level, number);

    void SetAreaImageMaterial(MapLevel level, CRawImage image, Texture texture) =>
        SetPictureMaterial(level, image, texture);

    void SetAreaImagePos(CRawImage image, int number, MapLevel level, int side) => PlacePicture(image, number, level);

    public void RemoveOutAreaFragment(int number) => RemovePiece(number);

    public static string GetFragmentNameHead(MapLevel level) => GetLayerName(level);

    // ---------- positions

    public const float One45Sin = Sin45;
    /// <summary>
    /// The size before EnlargeForScreen, which GetSmallPieces and GetLargePieces apply to it on
    /// wider or taller screens.
    /// </summary>
    public IntVector2 WindowVec => Window;
    /// <summary>
    /// Smaller than WindowVec by 200 across and 390 down, so pieces are kept beyond the area that
    /// must stay filled.
    /// </summary>
    public IntVector2 LimitVec => FilledWindow;
    public IntVector2 MiniWindowVec => SmallMapWindow;
    public IntVector2 CreateRoleLimitVec => ProvinceChoiceWindow;
    public IntVector2 TextureVec => TurnedSize;

    /// <summary>
    /// Works at the current Scale, while MapBigFragmentNumbers takes the scale from its caller.
    /// </summary>
    public List<int> MapFragmentNumbers(IntVector2 center) => GetSmallPieces(center);

    public List<int> MapBigFragmentNumbers(IntVector2 center, float scale) => GetLargePieces(center, scale);

    /// <summary>
    /// The window isn't enlarged for the screen here, and the scale is fixed at 1.
    /// </summary>
    public List<int> MiniMapFragmentNumbers(IntVector2 center) => GetSmallMapPieces(center);

    /// <summary>
    /// Numbers start at 1 and run along the rows. With 4 columns, the piece in row 1 and column 2,
    /// both counted from 0, is 1 * 4 + 2 + 1 = 7.
    /// </summary>
    public List<int> MapFragmentNumbersRotate(IntVector2 center, IntVector2 window, float scale, int side) =>
        GetPieces(center, window, scale, side);

    /// <summary>
    /// Turns the offset by 45 degrees, limits it there and turns it back, so offset itself may
    /// change. Within the bounds, (10, 0) becomes about (7.07, -7.07) in turned and comes back as
    /// (10, 0).
    /// </summary>
    public void LimitDeltaVect(
        ref Vector2 offset,
        out Vector2 turned,
        IntVector2 limit,
        IntVector2 mapCenter,
        float scale,
        DragableMap? drag
    ) => LimitOffset(ref offset, out turned, limit, mapCenter, scale, drag);

    /// <summary>
    /// The height in limit has no effect, because it is replaced by 0. The width limits the map as
    /// in LimitDeltaVect.
    /// </summary>
    public void LimitDeltaVectMinMap(
        ref Vector2 offset,
        out Vector2 turned,
        IntVector2 limit,
        IntVector2 mapCenter,
        float scale,
        DragableMap? drag
    ) => LimitSmallMapOffset(ref offset, out turned, limit, mapCenter, scale, drag);

    public static Vector2 FragmentPosition(IntVector2 viewPos, int number, float scale, int side) =>
        GetPiecePosition(viewPos, number, scale, side);

    public static Rect FragmentRect(int number, int side) => GetPartOfWorld(number, side);

    // ---------- colours

    public Texture? TexCreateRoleProvince => ProvinceColors;
    /// <summary>
    /// A shared array that PaintWorldState uses to clear its table, so its entries must not be
    /// changed.
    /// </summary>
    internal static Color32[] DefaultColorClear => NoColors;

    void DrawCityAreaColor(RegionClass? regions) => CreateProvinceColors(regions);

    internal static void SetTextureState(Texture? table, UnitMap colors) => SetColors(table, colors);

    static void SetTextureState(Texture? table, int id, Color color) => SetColors(table, id, color);

    // ---------- layers and fog

    Texture? mNormalTexIndexFog => fogTable;
    Color32[]? mNormalTexIndexFogClr => fullFog;

    /// <summary>
    /// Must come before Start, which skips the county states while they are null.
    /// </summary>
    public void MiniMapInit() => CreateLayers();

    /// <summary>
    /// Updates only countyState; the county side and province states keep their colours.
    /// </summary>
    public void UpdateCountyState() => UpdateHolderColors();

    /// <summary>
    /// True shows the county and county side states and hides the province state; false does the
    /// reverse.
    /// </summary>
    public void ShowPlayerForce(bool ofPlayers) => ShowColors(ofPlayers);

    void DrawFogAreaColor() => DrawFog();

    void LoadNormalFogComplete(Texture? table) => OnFogTableLoaded(table);

    void SetNormalFogPixel(ICollection<ushort> provinces, ICollection<ushort> areas, bool unlocked) =>
        SetFog(provinces, areas, unlocked);

    public void ClearProvinceFogColor() => CoverWithFog();

    // ---------- the choice of a province

    public Texture? TexChooseProvince => RoomColors;
    Material? mMapCreateRoleMat => paintedWorldMaterial;
    Queue<UnitColor> mProvinceCoordQueue => colorsBeforeHighlight;
    Color chooseHighColor => highlightColor;

    public void InitCreatRoleInfo() => StartProvinceChoice();

    /// <summary>
    /// Takes the regions for the creation of a role, not the WorldRegions that CreateLayers and
    /// Init pass to the same method.
    /// </summary>
    void SetProvinceRoleTexture() => CreateProvinceColors(WorldMapManager.GetRegionClass_CreateRole());

    void DrawProvinceChooseAreaColor() => CreateRoomColors();

    public void SetUnknowArea(IDictionary<int, CreateRole_ProvinceInfo> provinces) => CloseSeaProvinces(provinces);

    public void SetOneProvinceStateColor(
        IDictionary<int, CreateRole_ProvinceInfo>? provinces,
        CreateRole_ProvinceStateSerializer? states,
        RegionClass? regions
    ) => ColorProvincesByRoom(provinces, states, regions);

    public void RefreshChooseTexture(
        int id,
        IDictionary<int, CreateRole_ProvinceInfo> provinces,
        CreateRole_ProvinceStateSerializer? states
    ) => HighlightProvince(id, provinces, states);

    public void ReclearHighColor() => EndHighlight();

    public bool IsRealRegionType(int id) => IsNormalProvince(id);

    // ---------- the small map

    public static Vector2 MiniFragmentPosition(IntVector2 viewPos, int number) => GetSmallMapPosition(viewPos, number);

    /// <summary>
    /// Both pictures are still hidden on return, with the land first in the list.
    /// </summary>
    public List<CRawImage> CreateMiniAreaFragmentTexture(IntVector2 viewPos, int number, Transform parent) =>
        CreateSmallMapPiece(viewPos, number, parent);

    CRawImage CreateMiniAreaFragmentByLevel(Vector2 position, int number, Transform parent, MapLevel level) =>
        CreateSmallMapPicture(position, number, parent, level);

    void OnMiniAreaFragmentLoad(Texture? texture, CRawImage image, MapLevel level) =>
        OnSmallMapPictureLoaded(texture, image, level);

    // ---------- names

    public List<WorldAreaInfo> GetWorldAreaIdByClearFog(IntVector2 centre, int level) => GetShownCities(centre, level);

    /// <summary>
    /// Fog isn't checked here, unlike for cities: only the window and the zoom level decide. The
    /// level is looked up as one digit, so level 3 matches a land whose layers are "135".
    /// </summary>
    public List<WorldTextsInfo> GeWorldTextIdByClearFog(IntVector2 centre, int level) => GetShownLands(centre, level);

    /// <summary>
    /// Tests the centre of each crossing but returns its start tile. The filter runs when the
    /// result is enumerated, so it uses the Scale of that moment.
    /// </summary>
    public IEnumerable<int> GeConnectElementIDsByClearFog(IntVector2 centre) => GetShownCrossings(centre);
}

namespace Ordovan.GameLogic.UI;

// The picture of the map, which the player can drag. Only its visible pieces exist.
public sealed partial class CreatPowerPanel
{
    const float DefaultScale = 0.55f;
    const float Diagonal = 1.4142f;

    /// <summary>
    /// The angle in degrees by which the map is turned, so that its corners point up, down and to the sides.
    /// </summary>
    const float MapAngle = 45;

    const int FirstContinent = 1;

    [Child("MapNode")]
    SceneObject mMapNode = null!;

    [Child("MapNode/Land/DragMap")]
    CButton mDragMapBtn = null!;

    [Child("MapNode/Land/DragMap")]
    DragableMap mDragMap = null!;

    [Child("MapNode/Land/DragMap/ChooseFragments")]
    SceneObject mFragmentsNode = null!;

    [Child("MapNode/Land/DragMap/Signs")]
    SceneObject mSignsNode = null!;

    [Child("MapNode/Land/DragMap/Labels")]
    SceneObject mLabelsNode = null!;

    [Child("MapNode/Land/DragMap/Labels/Label")]
    SceneObject mLabelModel = null!;

    /// <summary>The tile at the origin of the dragged map.</summary>
    Vector2 mMapPos;

    /// <summary>The tile that was in the middle of the window when the map was created.</summary>
    IntVector2 mMapCenter;

    /// <summary>The tile that is in the middle of the window now.</summary>
    IntVector2 curMapCenter;

    int mInitX;
    int mInitY;
    float mScaleUI = DefaultScale;
    float originScale = 1;
    LandSigns signs = null!;
    CreateRole_ProvinceStateSerializer? mProvinceStateSerializer;

    static MapTools Map => API.MapTools;

    void MapStart()
    {
        // Load the material now, so that it is ready when the player has named the role.
        Helper.Asset.LoadAssetAsync<Material>(ResourceDefine.WorldMap_Material + "MapCreateRoleMat", null);
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MapAngle * MathF.PI / 180);
        mDragMap.Transform.LocalRotation = turn;
        mPoint.Transform.LocalRotation = Quaternion.Inverse(turn);
        mDragMap.SetOnMapCenterHandler = UpdateWindowCenter;
        mDragMapBtn.Clicked.Add(OnClickMapHandler);
        mLabelModel.SetActive(false);
        signs = new(mSignsNode);
        Map.SetLayerParent(MapLevel.CreateRole_ChooseProvince, mFragmentsNode.Transform);
        mChooseProvinceBtn.Clicked.Add(SureSendProvince);
        StartRegionTabs();
        mVargantBtn.Owner.SetActive(API.Role.IsAlreadyChooseProvince() && !API.Role.IsMainCityExist && API.Role.Inited);
        mVargantBtn.Clicked.Add(OnClickVargant);
        StartVargantTime();
        ShowChoice();
    }

    void MapShow()
    {
        if (Tables.Get<CreateRole_ContinentSerializer>()?.GetContinentInfo(FirstContinent) is { } continent)
        {
            mInitX = continent.CenterPosX;
            mInitY = continent.CenterPosY;
        }
        mProvinceStateSerializer = Tables.Get<CreateRole_ProvinceStateSerializer>();
        Raise(SEND_PROVINCE_STATE_REQUEST);
    }

    /// <summary>Hides everything for choosing a province, except for the map.</summary>
    void HideChoice()
    {
        mVargantBtn.Owner.SetActive(false);
        mQuestionNode.SetActive(false);
        mProvinceInfoNode.SetActive(false);
        mLegendNode.SetActive(false);
        mSelectAreaNode.SetActive(false);
    }

    void OnHideMap()
    {
        mDragMap.SetOnMapCenterHandler = null;
        MapPoolManager.INSTANCE.ClearPool();
        Map.Clear();
    }

    // ---------- pieces

    void InitMapInfo()
    {
        Map.StartProvinceChoice();
        Map.EndHighlight();
        Map.CloseSeaProvinces(mProvincePosDic);
        Map.ColorProvincesByRoom(
            mProvincePosDic,
            mProvinceStateSerializer,
            WorldMapManager.GetRegionClass_CreateRole()
        );
        SetPosition(mInitX, mInitY);
        ShowMapTo(mScaleUI, mInitX, mInitY);
        API.Serial.GetSerializerAsync<WorldTextsBornSerializer>(
            (_, table, _) =>
            {
                if (!mLabelsNode.Alive || table is not WorldTextsBornSerializer texts)
                    return;
                foreach (var row in texts.Datas ?? [])
                    CreateRegionName(row);
            }
        );
    }

    void SetPosition(int x, int y)
    {
        pixels = new(x, y);
        mMapPos = new(x, y);
        ((CanvasRect)mPoint.Transform).AnchoredPosition = default;
    }

    Vector2 PointPosDelta() => new(Map.Scale * (pixels.x - mMapCenter.x), Map.Scale * (mMapCenter.y - pixels.y));

    /// <summary>Shows the map at this scale, with the given place in the middle.</summary>
    void ShowMapTo(float scale, int x, int y)
    {
        mDragMap.CanDrift = false;
        originScale = Map.Scale;
        mScaleUI = scale;
        mMapCenter = curMapCenter = new(x, y);
        var offset = -PointPosDelta() * (scale / originScale);
        Map.LimitOffset(
            ref offset,
            out var position,
            MapTools.EnlargeForScreen(Map.ProvinceChoiceWindow),
            mMapCenter,
            scale,
            mDragMap
        );
        ((CanvasRect)mDragMap.Transform).AnchoredPosition = position;
        Map.Scale = scale;
        ((CanvasRect)mPoint.Transform).AnchoredPosition *= scale / originScale;
        var pieces = Map.GetLargePieces(curMapCenter, scale);
        Map.ShownPieces = pieces;
        foreach (var piece in pieces)
            AddPiece(piece);
        ShowSigns();
    }

    /// <summary>
    /// Draws the signs for mountains, hills and woods. In closed provinces they are as brown as the paper of the map.
    /// </summary>
    void ShowSigns() =>
        signs.Show(mMapCenter, curMapCenter, Map.Scale, area => IsProvinceInUse(RealmSource.Realm.ProvinceOf(area)));

    void AddPiece(int number) => Map.ShowPiece(mMapCenter, number, MapLevel.CreateRole_ChooseProvince);

    /// <summary>Moves the map so that a tile is in the middle.</summary>
    void GoToPos(int x, int y)
    {
        mDragMap.CanDrift = false;
        curMapCenter = new(x, y);
        var deltaX = (mMapCenter.x - x) * Map.Scale;
        var deltaY = (mMapCenter.y - y) * Map.Scale;
        ((CanvasRect)mDragMap.Transform).AnchoredPosition = new(
            (deltaX - deltaY) / Diagonal,
            -(deltaX + deltaY) / Diagonal
        );
        FreshMapUI();
    }

    /// <summary>Calculates which place is in the middle after the map was moved, and loads the map around it.</summary>
    void UpdateWindowCenter(Vector2 position)
    {
        curMapCenter = Map.GetMiddleTile(mMapCenter, position);
        FreshMapUI();
    }

    /// <summary>Creates and removes pieces of the map, so that only the visible ones exist.</summary>
    void FreshMapUI()
    {
        if (Map.Scale > 1)
            return;
        signs.Follow(curMapCenter);
        var pieces = Map.GetLargePieces(curMapCenter, Map.Scale);
        List<int> newPieces = Map.GetNewPieces(pieces);
        List<int> oldPieces = Map.GetPiecesOutOfView(pieces);
        if (newPieces.Count + oldPieces.Count == 0)
            return;
        foreach (var piece in newPieces)
            AddPiece(piece);
        foreach (var piece in oldPieces)
            Map.RemovePiece(piece);
        Map.ShownPieces = pieces;
    }

    void CreateRegionName(WorldTextsBornInfo row)
    {
        var label = EngineObject.Copy(mLabelModel, mLabelsNode.Transform);
        label.Name = row.ID.ToString();
        label.SetActive(true);
        label.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(
            Vector3.UnitZ,
            (row.Rotation + MapAngle) * MathF.PI / 180
        );
        ((CanvasRect)label.Transform).AnchoredPosition = new(
            mScaleUI * (row.X - mMapCenter.x),
            mScaleUI * (mMapCenter.y - row.Y)
        );
        if (label.Transform.Find("Content")?.Owner.Get<CText>() is not { } text)
            return;
        text.text = API.Text.GetRegionString(row.RegionStting);
        if (text.m_CFontData is { } font)
            font.Size = row.TextSize;
        text.Restyle();
    }
}

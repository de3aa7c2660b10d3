namespace Ordovan.GameLogic.UI;

// The map of provinces. The player can drag it, click a province, and found a city there.
public sealed partial class CreatPowerPanel
{
    const float DefaultScale = 0.55f;
    const float Diagonal = 1.4142f;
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

    [Child("MapNode/Land/DragMap/point")]
    SceneObject mPoint = null!;

    [Child("MapNode/Top")]
    SceneObject mQuestionNode = null!;

    [Child("MapNode/Info")]
    SceneObject mProvinceInfoNode = null!;

    [Child("MapNode/Info/Province")]
    CText mProvinceTxt = null!;

    [Child("MapNode/Info/Sure")]
    CButton mChooseProvinceBtn = null!;

    [Child("MapNode/Legend")]
    SceneObject mLegendNode = null!;

    [Child("MapNode/Vargant")]
    CButton mVargantBtn = null!;

    [Child("MapNode/VargantTime")]
    SceneObject mVargantTimeNode = null!;

    [Child("MapNode/VargantTime/Time")]
    CText mVargantTimeTxt = null!;

    readonly OrderedDictionary<int, CreateRole_ProvinceInfo> mProvincePosDic = [];

    /// <summary>The tile under the flag.</summary>
    IntVector2 pixels;

    /// <summary>The tile at the origin of the dragged map.</summary>
    Vector2 mMapPos;

    /// <summary>The tile that was in the middle of the window when the map was created.</summary>
    IntVector2 mMapCenter;

    /// <summary>The tile that is in the middle of the window now.</summary>
    IntVector2 curMapCenter;

    int mInitX;
    int mInitY;
    int mCurProvinceId;
    string mCurCityName = "";
    float mScaleUI = DefaultScale;
    float originScale = 1;
    LandSigns signs = null!;
    CreateRole_ProvinceStateSerializer? mProvinceStateSerializer;

    static MapTools Map => API.MapTools;

    void MapStart()
    {
        // Load the material now, so that it is ready when the player has named the role.
        Helper.Asset.LoadAssetAsync<Material>(ResourceDefine.WorldMap_Material + "MapCreateRoleMat", null);
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.PI / 4);
        mDragMap.Transform.LocalRotation = turn;
        mPoint.Transform.LocalRotation = Quaternion.Inverse(turn);
        mDragMap.SetOnMapCenterHandler = UpdateWindowCenter;
        mDragMapBtn.Clicked.Add(OnClickMapHandler);
        mLabelModel.SetActive(false);
        signs = new(mSignsNode);
        Map.SetParentTrans(MapLevel.CreateRole_ChooseProvince, mFragmentsNode.Transform);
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

    // ---------- provinces

    static ProvinceRoom RoomIn(CreateRole_ProvinceInfo province) => (ProvinceRoom)province.mShowState;

    /// <summary>Whether players settle in a province at all, even if it is full now.</summary>
    bool IsProvinceInUse(int province) =>
        mProvincePosDic.TryGetValue(province, out var info) && RoomIn(info) != ProvinceRoom.Closed;

    bool CanSettle(int province) =>
        mProvincePosDic.TryGetValue(province, out var info) && RoomIn(info).IsOpen() && Map.IsRealRegionType(province);

    /// <summary>Creates the map of the provinces, with the room that each still has for new players.</summary>
    public void GetProvinceState(ProvinceRooms list)
    {
        ClearRegions();
        foreach (var province in list.Provinces)
        {
            var id = province.Id;
            if (mProvincePosDic.TryGetValue(id, out var existingInfo))
            {
                existingInfo.mShowState = (int)province.Room;
                LogHelper.LogWarning("GetProvinceState server send same id! provinceID:", id);
                continue;
            }
            mProvincePosDic.Add(id, new() { ProvinceID = id, mShowState = (int)province.Room });
            CountRegion(id, province.Room, 1);
        }
        InitMapInfo();
        ShowBestRegion();
    }

    /// <summary>Updates the map after other players have settled.</summary>
    public void RefreshStateInfo(ProvinceRooms list)
    {
        var changedProvinces = new Dictionary<int, CreateRole_ProvinceInfo>();
        foreach (var province in list.Provinces)
        {
            var id = province.Id;
            if (!mProvincePosDic.TryGetValue(id, out var info))
                LogHelper.LogWarning("RefreshStateInfo server send new id maybe serverData has error!!provinceID:", id);
            else if (RoomIn(info) != province.Room && Map.IsRealRegionType(id))
            {
                // Count again, because a region can fill up while the player is looking at it.
                CountRegion(id, RoomIn(info), -1);
                CountRegion(id, province.Room, 1);
                info.mShowState = (int)province.Room;
                changedProvinces[id] = info;
            }
        }
        // Remove the outline first, because it has stored the colour below it, which may have changed.
        Map.ReclearHighColor();
        if (changedProvinces.Count > 0)
        {
            Map.SetOneProvinceStateColor(
                changedProvinces,
                mProvinceStateSerializer,
                WorldMapManager.GetRegionClass_CreateRole()
            );
            ShowSigns();
        }
        ShowChoice();
    }

    /// <summary>Updates the text, the outline and the button for the province under the flag.</summary>
    void ShowChoice()
    {
        var canSettle = mPoint.Active && CanSettle(mCurProvinceId);
        mChooseProvinceBtn.Interactable = canSettle;
        mProvinceTxt.text = canSettle ? DescribeProvince() : API.Text.GetUIString(FindObstacleKey());
        if (canSettle)
            Map.RefreshChooseTexture(mCurProvinceId, mProvincePosDic, mProvinceStateSerializer);
        else
            Map.ReclearHighColor();
    }

    string DescribeProvince()
    {
        var name = API.Text.GetUIString("StaticsFontColorYellow", API.Text.GetRegionString(mCurCityName));
        return $"{name}\n{API.Text.GetRegionString(mCurCityName + "_DES")}";
    }

    /// <summary>Returns the key of the text that says why the player can't settle under the flag.</summary>
    string FindObstacleKey()
    {
        if (!mPoint.Active)
            return "CreateRole_PleaseChoose";
        return
            mProvincePosDic.GetValueOrDefault(mCurProvinceId) is { } province && RoomIn(province) == ProvinceRoom.Full
            ? "CreateRole_ProvinceIsFull"
            : "CreateRole_NoOpenProvince";
    }

    // ---------- pictures of the map

    void InitMapInfo()
    {
        Map.InitCreatRoleInfo();
        Map.ReclearHighColor();
        Map.SetUnknowArea(mProvincePosDic);
        Map.SetOneProvinceStateColor(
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
        Map.LimitDeltaVect(
            ref offset,
            out var position,
            MapTools.WidenForScreen(Map.CreateRoleLimitVec),
            mMapCenter,
            scale,
            mDragMap
        );
        ((CanvasRect)mDragMap.Transform).AnchoredPosition = position;
        Map.Scale = scale;
        ((CanvasRect)mPoint.Transform).AnchoredPosition *= scale / originScale;
        var pieces = Map.MapBigFragmentNumbers(curMapCenter, scale);
        Map.AddOldFragments(pieces);
        Map.AddOldFragments_temp([.. pieces]);
        foreach (var piece in pieces)
            AddPiece(piece);
        ShowSigns();
    }

    /// <summary>
    /// Draws the signs for mountains, hills and woods. In closed provinces they are as brown as the paper of the map.
    /// </summary>
    void ShowSigns() =>
        signs.Show(mMapCenter, curMapCenter, Map.Scale, area => IsProvinceInUse(RealmSource.Realm.ProvinceOf(area)));

    void AddPiece(int number) =>
        Map.CreateAreaFragmentTexture(
            mMapCenter,
            number,
            MapLevel.CreateRole_ChooseProvince,
            ResourceDefine.AREA_BIG_SIDE_FRAGINDEX,
            MapTools.nBigFragment
        );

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
        var pieces = Map.MapBigFragmentNumbers(curMapCenter, Map.Scale);
        List<int> newPieces = Map.GetNewMapFragments(pieces);
        List<int> oldPieces = Map.GetOutMapFragments(pieces);
        if (newPieces.Count + oldPieces.Count == 0)
            return;
        foreach (var piece in newPieces)
            AddPiece(piece);
        foreach (var piece in oldPieces)
            Map.RemoveOutAreaFragment(piece);
        Map.AddOldFragments(pieces);
    }

    void CreateRegionName(WorldTextsBornInfo row)
    {
        var label = EngineObject.Copy(mLabelModel, mLabelsNode.Transform);
        label.Name = row.ID.ToString();
        label.SetActive(true);
        label.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(
            Vector3.UnitZ,
            (row.Rotation + 45) * MathF.PI / 180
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

    // ---------- choosing a province

    void OnClickMapHandler()
    {
        if (
            mDragMap.bDragging
            || !((CanvasRect)mDragMap.Transform).ScreenToLocal(Input.Pointer, Canvas?.Camera, out var point)
        )
            return;
        PlaceFlag(point);
        ShowChoice();
        // Request the states again, because other players are settling at the same time.
        Raise(SEND_PROVINCE_STATE_REQUEST);
    }

    /// <summary>Puts the flag on the dragged map, and looks up the province there.</summary>
    void PlaceFlag(Vector2 point)
    {
        ((CanvasRect)mPoint.Transform).AnchoredPosition = point;
        mPoint.SetActive(true);
        pixels = new((int)mMapPos.X + (int)(point.X / Map.Scale), (int)mMapPos.Y - (int)(point.Y / Map.Scale));
        mCurProvinceId = Map.GetShownProvince(pixels);
        mCurCityName = WorldMapManager.GetRegionName_CreateRole(mCurProvinceId);
    }

    void SureSendProvince()
    {
        if (mCurProvinceId > 0 && CanSettle(mCurProvinceId))
            Raise(SEND_PROVINCE_CHOOSE_REQUEST, mCurProvinceId, mCreateSceneType);
        else
            OfferRegion();
    }

    // ---------- players without a city

    void StartVargantTime() => Countdown.Start(mVargantBtn, API.Role.VagrantTime, onChange: ShowVargantTime);

    void ShowVargantTime(long remaining)
    {
        mVargantBtn.Interactable = remaining == 0;
        mVargantTimeNode.SetActive(remaining > 0);
        if (remaining == 0)
            return;
        var time = TimeSpan.FromSeconds(remaining);
        mVargantTimeTxt.text = API.Text.GetUIString(
            "UIRedeployCD",
            time switch
            {
                { TotalHours: >= 1 } => API.Text.GetUIString(
                    "TimeType1", // "{0} h {1} min {2} s"
                    (int)time.TotalHours,
                    time.Minutes,
                    time.Seconds
                ),
                // "{0} min {1} s"
                { Minutes: > 0 } => API.Text.GetUIString("TimeType2", time.Minutes, time.Seconds),
                _ => API.Text.GetUIString("TimeType3", time.Seconds),
            }
        );
    }

    void OnClickVargant() =>
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("CityLost_Wander"), MessageBoxType.OK_CANCEL, _ =>
            Raise(SEND_VARGANT_REQUEST)
        );
}

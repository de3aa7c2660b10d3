namespace Ordovan.GameLogic.UI;

// The provinces on the map: how much room they have, and the one that the player chooses by placing a flag.
public sealed partial class CreatPowerPanel
{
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

    readonly OrderedDictionary<int, CreateRole_ProvinceInfo> mProvincePosDic = [];

    /// <summary>The tile under the flag.</summary>
    IntVector2 pixels;

    /// <summary>The province under the flag.</summary>
    int mCurProvinceId;

    /// <summary>The text key of the name of the province under the flag.</summary>
    string mCurCityName = "";

    static ProvinceRoom RoomIn(CreateRole_ProvinceInfo province) => (ProvinceRoom)province.mShowState;

    /// <summary>Whether players settle in a province at all, even if it is full now.</summary>
    bool IsProvinceInUse(int province) =>
        mProvincePosDic.TryGetValue(province, out var info) && RoomIn(info) != ProvinceRoom.Closed;

    bool CanSettle(int province) =>
        mProvincePosDic.TryGetValue(province, out var info)
        && RoomIn(info).HasPlace()
        && Map.IsNormalProvince(province);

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
            CountRegion(id, province.Room, change: 1);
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
            else if (RoomIn(info) != province.Room && Map.IsNormalProvince(id))
            {
                // Count again, because a region can fill up while the player is looking at it.
                CountRegion(id, RoomIn(info), change: -1);
                CountRegion(id, province.Room, change: 1);
                info.mShowState = (int)province.Room;
                changedProvinces[id] = info;
            }
        }
        // Remove the outline first, because it has stored the colour below it, which may have changed.
        Map.EndHighlight();
        if (changedProvinces.Count > 0)
        {
            Map.ColorProvincesByRoom(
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
            Map.HighlightProvince(mCurProvinceId, mProvincePosDic, mProvinceStateSerializer);
        else
            Map.EndHighlight();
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

    // ---------- choosing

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
}

namespace Ordovan.GameLogic.UI;

// The names on the map, the flag with its coordinates, the search, and the commands to go to a place.
public sealed partial class WorldMapPanel
{
    const int NoNumber = -1;
    const string WonderIcon = "UI_WorldMap_Icon_Wonder";

    static readonly Quaternion turned = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.PI / 4);
    static readonly Quaternion upright = Quaternion.Inverse(turned);

    [Child("Image/DragMap/Signs")]
    SceneObject mSigns = null!;

    [Child("Image/DragMap/TextTags")]
    SceneObject mTextTags = null!;

    [Child("Image/DragMap/TextTags/TextTag")]
    SceneObject mTextTag = null!;

    [Child("Image/DragMap/RegionName")]
    SceneObject mRegionNames = null!;

    [Child("Image/DragMap/RegionName/TextTag")]
    SceneObject mRegionName = null!;

    [Child("Image/DragMap/point")]
    CanvasRect mPoint = null!;

    [Child("Image/DragMap/maintag")]
    CanvasRect mMainTag = null!;

    [Child("Position")]
    CText mPosition = null!;

    [Child("InputX")]
    CInputField mInputX = null!;

    [Child("InputY")]
    CInputField mInputY = null!;

    [Child("Button")]
    CButton mGoto = null!;

    [Child("Left/Search/InputSearch")]
    CInputField mSearch = null!;

    [Child("Left/Search/Result")]
    SceneObject mResult = null!;

    [Child("Left/Search/None")]
    SceneObject mNoPlace = null!;

    [Child("Left/Search/Result/Scroll")]
    LoopVerticalScrollRect mFound = null!;

    /// <summary>The tile that the flag on this map marks.</summary>
    IntVector2 flagTile;

    LandSigns signs = null!;

    void StartPlaces()
    {
        signs = new(mSigns);
        foreach (var mark in new CanvasRect[] { mPoint, mMainTag })
            mark.LocalRotation = upright;
        mTextTag.SetActive(false);
        mRegionName.SetActive(false);
        mGoto.Clicked.Add(OnClickGotoHandler);
        mInputX.Submitted.Add(OnClickGotoHandler);
        mInputY.Submitted.Add(OnClickGotoHandler);
        mResult.SetActive(false);
        mFound.SetCellClass<WorldMapSearchCell>();
        mFound.On<MapTools.MapSearchData>(WorldMapSearchCell.ON_CLICK_NAME, item => ShowTile(item.nPos));
        mFound.On<MapTools.MapSearchData>(WorldMapSearchCell.ON_CLICK_POS, item =>
            API.GoToTools.GoToTile(item.nPos.x, item.nPos.y)
        );
        mSearch.Changed.Add(_ => API.NextFrame.Next(ShowSearchResults));
        // Search again when the player selects the field, because a click on the map may have closed the results.
        mSearch.Chosen.Add(() => API.NextFrame.Next(ShowSearchResults));
        // Show the first result on this map. Otherwise Enter would press "Go", which closes the map.
        mSearch.Submitted.Add(() =>
        {
            if (MapTools.SearchInMap(mSearch.Text.Trim()) is [var first, ..])
                ShowTile(first.nPos);
        });
    }

    void ShowSearchResults(VarStore? args)
    {
        const int rowHeight = 44;
        const int margin = 12;
        const int maxRows = 8;
        var query = mSearch.Text.Trim();
        var places = MapTools.SearchInMap(query);
        mNoPlace.SetActive(places.Count == 0 && query.Length > 0);
        mResult.SetActive(places.Count > 0);
        var frame = (CanvasRect)mResult.Transform;
        frame.Size = frame.Size with { Y = Math.Min(places.Count, maxRows) * rowHeight + margin };
        mFound.Fill(places);
    }

    // ---------- the flag

    void PlaceMarks()
    {
        mPoint.AnchoredPosition = GetPosition(flagTile);
        foreach (var (march, line) in marchPathsDic.Values)
            SetLinePoints(march, line);
        ShowCoordinates();
        ShowHome();
    }

    /// <summary>Shows the main city. It is hidden while it is lost, because it has no place then.</summary>
    public void ShowHome()
    {
        var home = API.Role.MainCityPos;
        mMainTag.Owner.SetActive(home != default);
        mMainTag.AnchoredPosition = GetPosition(home);
        HideOverlappingNames();
    }

    /// <summary>
    /// Shows the main city in the middle of the map. A player without one is asked to choose it instead.
    /// </summary>
    void OnClickHomeHandler()
    {
        var home = API.Role.MainCityPos;
        if (home == default)
            API.GoToTools.GoToTile(home);
        else
            ShowTile(home);
    }

    void ShowCoordinates()
    {
        mPosition.text = Wording.Place(flagTile.x, flagTile.y);
        mInputX.Text = flagTile.x.ToString();
        mInputY.Text = flagTile.y.ToString();
    }

    void OnClickMapHandler()
    {
        // Keep the search results open while the player drags the map.
        if (mDragMap.bDragging)
            return;
        mResult.SetActive(false);
        mNoPlace.SetActive(false);
        if (!((CanvasRect)mDragMap.Transform).ScreenToLocal(Input.Pointer, Canvas?.Camera, out var point))
            return;
        var x = originTile.x + (int)(point.X / Map.Scale);
        var y = originTile.y - (int)(point.Y / Map.Scale);
        if (!IsInWorld(x) || !IsInWorld(y))
            return;
        flagTile = new(x, y);
        mPoint.AnchoredPosition = point;
        if (ShowsWholeWorld)
            zoomTile = flagTile;
        ShowCoordinates();
        HideOverlappingNames();
    }

    /// <summary>Shows a tile in the middle of the map, with the flag on it.</summary>
    void ShowTile(IntVector2 tile)
    {
        flagTile = tile;
        ShowMapTo(Map.Scale, tile);
    }

    /// <summary>
    /// Closes this map, and shows the tile with the typed coordinates on the world map. If that place is secret, the
    /// main city is shown instead, and if the coordinates are invalid, a message.
    /// </summary>
    void OnClickGotoHandler()
    {
        int x = ReadNumber(mInputX);
        int y = ReadNumber(mInputY);
        if (x == NoNumber || y == NoNumber)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("InvalidCharacter"));
            return;
        }
        API.GoToTools.GoToTile(IsHidden(x, y) ? API.Role.MainCityPos : new(x, y));
    }

    /// <summary>
    /// Returns whether a tile is secret, so that players who fight on the island can't find others there by
    /// coordinates.
    /// </summary>
    static bool IsHidden(int x, int y) => Island.IsInside && Island.IsHidden(x, y);

    /// <summary>
    /// Returns the typed number, or <see cref="NoNumber"/> when it is none or lies beyond the world's edge.
    /// </summary>
    static int ReadNumber(CInputField field) =>
        int.TryParse(field.Text.Trim(), out var number) && IsInWorld(number) ? number : NoNumber;

    static bool IsInWorld(int number) => number is >= 0 and < AreaGrid.MapSize;

    // ---------- names

    public void UpdateLabels()
    {
        const float signSizeFromAfar = 0.42f;
        labelledTile = middleTile;
        var explored = API.DataService.Running<FogWarService>()?.GetExploredAreas() ?? [];
        signs.Show(
            originTile,
            middleTile,
            Map.Scale,
            area => explored.Contains((ushort)area),
            ShowsWholeWorld ? signSizeFromAfar : 1
        );
        // When the whole world is shown, there is room only for the names of lands.
        var textLevel = Math.Max(0, level - 1);
        var lands = Map.GetShownLands(middleTile, textLevel);
        var cities = ShowsWholeWorld ? [] : Map.GetShownCities(middleTile, textLevel);
        var shownNames = lands
            .Select(static land => (City: false, land.ID))
            .Concat(cities.Select(static city => (City: true, city.ID)))
            .ToHashSet();
        foreach (var oldKey in labels.Keys.Where(key => !shownNames.Contains(key)).ToArray())
        {
            EngineObject.Destroy(labels[oldKey].Object);
            labels.Remove(oldKey);
        }
        foreach (var land in lands)
            AddLabel(
                (City: false, land.ID),
                mRegionName,
                mRegionNames,
                land.RegionStting,
                new(land.X, land.Y),
                ShowsWholeWorld ? land.TextSize / 2 : land.TextSize,
                land.Rotation
            );
        foreach (var city in cities)
            AddLabel(
                (City: true, city.ID),
                mTextTag,
                mTextTags,
                city.CityName,
                new(city.X, city.Y),
                city.TextSize,
                city.Rotation,
                city
            );
        HideOverlappingNames();
        UpdateConnectTag();
    }

    /// <summary>Adds the name of a land or city to the map, unless it is already there.</summary>
    /// <param name="degrees">The angle of the name, because names along coasts can be tilted.</param>
    /// <param name="city">The table row of a city, or null for the name of a land.</param>
    void AddLabel(
        (bool City, int Id) key,
        SceneObject template,
        SceneObject parent,
        string name,
        IntVector2 tile,
        int size,
        float degrees,
        WorldAreaInfo? city = null
    )
    {
        if (labels.ContainsKey(key))
            return;
        var label = EngineObject.Copy(template, parent.Transform);
        label.Name = key.Id.ToString();
        label.SetActive(true);
        label.Transform.LocalRotation = upright;
        ((CanvasRect)label.Transform).AnchoredPosition = GetPosition(tile);
        var text = label.Transform.Find("Content")!.Owner.Get<CText>()!;
        var angle = float.DegreesToRadians(degrees);
        // The table moves the name if it would overlap another one.
        if (city is not null)
            text.Box.AnchoredPosition += new Vector2(city.OffsetX, city.OffsetY);
        text.text = API.Text.GetRegionString(name);
        if (text.m_CFontData is { } font)
            font.Size = size;
        text.Restyle();
        text.Box.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        var icon = "";
        if (city is not null)
            icon = Common.AreaKind.IsWonder(city.CityType) ? WonderIcon : city.CityIcon;
        labels[key] = new(label, text, size, tile, angle, text.Box.AnchoredPosition, icon);
        ShowHolder(key.Id, labels[key]);
        if (city is not null && label.Transform.Find("BG") is CanvasRect plate)
            ShowPlate(plate, text, city);
    }

    /// <summary>Shows a background behind the name of a city if it is a famous one.</summary>
    static void ShowPlate(CanvasRect plate, CText text, WorldAreaInfo city)
    {
        const float edges = 10;
        plate.Owner.SetActive((CityType)city.CityType == CityType.CONF_CITY_TYPE_S);
        plate.Size = plate.Size with { X = text.preferredWidth + edges };
        plate.AnchoredPosition = text.Box.AnchoredPosition;
        plate.LocalRotation = text.Box.LocalRotation;
    }

    /// <summary>
    /// Shows a city's holder by its icon. Wonders keep their own icon, because they stand on the land of others.
    /// </summary>
    static void ShowHolder(int area, Label label) =>
        label
            .Object.Transform.Find("City")
            ?.Owner.Get<CImage>()
            ?.ChangeSprite(
                label.Sign == WonderIcon ? WonderIcon : API.MapRelationTools.GetRegionRelationIcon(area, label.Sign)
            );

    /// <summary>Updates the icons after cities have changed hands.</summary>
    public void ShowHolders()
    {
        foreach (var ((_, area), label) in labels)
            ShowHolder(area, label);
        HideOverlappingNames();
    }

    void ClearLabels()
    {
        foreach (var label in labels.Values)
            EngineObject.Destroy(label.Object);
        labels.Clear();
    }
}

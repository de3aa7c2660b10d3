namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The labels over tiles with armies: portrait and name of the player who holds the tile, the number of armies and what
/// they are doing.
/// </summary>
sealed class ArmyNames(TileMap map)
{
    /// <summary>The height of the label above soldiers. The unit is the height of the text.</summary>
    const float AboveHeads = -3.2f;

    /// <summary>The height of the label above ships.</summary>
    const float AboveMasts = -4.8f;

    /// <summary>The height of the label above the sign for waiting armies.</summary>
    const float AboveSign = -7.4f;

    const int FaceSize = 46;
    const int FrameSize = 52;
    const int Gap = 10;
    const string Faces = "RoleIcon";

    readonly Dictionary<uint, AtlasText> names = [];

    /// <summary>Updates the labels of all tiles.</summary>
    /// <param name="waits">Returns whether an army is only waiting on its tile for its next fight.</param>
    /// <param name="signs">The tiles that show the sign for waiting armies.</param>
    /// <param name="counted">The number of waiting armies on tiles where nothing else is known about them.</param>
    public void Show(
        IReadOnlyCollection<ArmyPosBase> standing,
        Func<ArmyPosBase, bool> waits,
        IReadOnlyDictionary<uint, ArmyFightDrawWaittingEffect> signs,
        IReadOnlyDictionary<uint, int> counted
    )
    {
        var places = standing.ToLookup(static army => army.Coord);
        foreach (var (coord, gone) in names.ToArray())
        {
            if (places.Contains(coord) || counted.GetValueOrDefault(coord) > 0)
                continue;
            EngineObject.Destroy(gone.Owner);
            names.Remove(coord);
        }
        foreach (var place in places)
        {
            var first = place.MinBy(army => (waits(army), army.State))!;
            ShowName(
                NameAt(place.Key, signs.ContainsKey(place.Key)),
                first,
                [.. place.Select(static army => army.playerName)]
            );
        }
        foreach (var (coord, count) in counted)
        {
            if (count == 0 || places.Contains(coord))
                continue;
            var name = NameAt(coord, aboveSign: true);
            (name.Text, name.Color) = ($"× {count}", MapText.OwnColor);
            ShowFace(name, null, null);
        }
    }

    AtlasText NameAt(uint coord, bool aboveSign)
    {
        var x = (int)(coord >> 16);
        var y = (int)(coord & ushort.MaxValue);
        if (!names.TryGetValue(coord, out var name))
        {
            names[coord] = name = MapText.Add("Armies", map.GetCustomLayer("March", MarchObject.LayerDepth).Transform);
            name.Depth = int.MaxValue;
            TileMap.SetUpright(name.Transform);
            name.Transform.LocalPosition = map.GetUIPosByData(x, y);
        }
        name.FontSize = MapText.ScaledSize(MapText.Size);
        name.Pivot = new(
            0.5f,
            aboveSign ? AboveSign
                : WorldMapManager.Instance.GetTileByDataCoord(x, y) is { } tile && TilePicture.IsWater(tile)
                    ? AboveMasts
                : AboveHeads
        );
        return name;
    }

    /// <param name="first">The army whose player is named first.</param>
    static void ShowName(AtlasText name, ArmyPosBase first, IReadOnlyCollection<string> lords)
    {
        var isOwn = first.playerName == API.Role.Name;
        var hidden = !isOwn && RuinsBattleDataService.IsHidden(first.nPosX, first.nPosY);
        var owner = hidden ? API.Text.GetUIString("UI_QuestionMask") : first.playerName;
        var all = hidden && lords.Count > 1 ? $"{owner} × {lords.Count}" : Wording.Armies(owner, lords);
        name.Text = first.IsWorking ? Wording.Labelled(all, first.StateText) : all;
        var relations = API.MapRelationTools;
        name.Color = isOwn
            ? MapText.OwnColor
            : MapText.Paler(
                hidden
                    ? relations.SCENE_COLOR_REGION_ENEMY
                    : relations.GetSceneRelationColor(
                        first.nPosX,
                        first.nPosY,
                        first.allianceName,
                        first.playerName,
                        first.playerId,
                        TileAds.GRID_BELONG_NULL
                    )
            );
        ShowFace(
            name,
            hidden ? null : FaceOf(first, isOwn),
            hidden ? null : Tables.Get<DHeadFrameSerializer>()?.Get(first.frameID)?.Img
        );
    }

    /// <summary>
    /// Returns the leading hero's portrait for the player's own armies, and the player's portrait for armies of others.
    /// </summary>
    static Sprite? FaceOf(ArmyPosBase army, bool isOwn)
    {
        var lord = Face(API.UITools.IconOf(army.iconID));
        var leader = Face(
            isOwn
            && API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(army.strArmyUID) is { generalUID: var uid }
                ? API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(uid)?.strID ?? ""
                : army.strGeneralConfigID
        );
        return isOwn ? leader ?? lord : lord ?? leader;

        static Sprite? Face(string name) => AtlasManager.Instance.GetAtlas(Faces)?.GetSprite(name);
    }

    static void ShowFace(AtlasText name, Sprite? face, string? frame)
    {
        var at = new Vector3(-(name.TextWidth + FaceSize) / 2 - Gap, (0.5f - name.Pivot.Y) * name.Height, 0);
        Put("Face", face, FaceSize, below: 2);
        Put(
            "Frame",
            face is null || string.IsNullOrEmpty(frame)
                ? null
                : AtlasManager.Instance.GetSprite(AtlasManager.Common, frame),
            FrameSize,
            below: 1
        );

        void Put(string part, Sprite? picture, int size, int below)
        {
            var shown = name.Transform.Find(part)?.Owner.Get<TexturePicture>();
            if (shown is null && picture is null)
                return;
            shown ??= new SceneObject(part, name.Transform) { Layer = Regin.UILayer }.Add<TexturePicture>();
            shown.Owner.SetActive(picture is not null);
            if (picture is null)
                return;
            (shown.Texture, shown.Uv, shown.Width, shown.Height, shown.Depth, shown.Enabled) = (
                picture.Texture,
                picture.Uv,
                size,
                size,
                name.Depth - below,
                name.Enabled
            );
            shown.Transform.LocalPosition = at;
        }
    }
}

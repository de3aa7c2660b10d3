namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The labels over tiles with armies: a portrait, the name of a player, the number of armies and what they are doing.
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
    const int GapBeforeText = 10;
    const string Faces = "RoleIcon";

    readonly Dictionary<uint, AtlasText> labels = [];

    /// <summary>Updates the labels of all tiles.</summary>
    /// <param name="isWaiting">Returns whether an army is only waiting on its tile for its next fight.</param>
    /// <param name="signs">The tiles that show the sign for waiting armies.</param>
    /// <param name="waitingCounts">The number of waiting armies on tiles where nothing else is known about
    /// them.</param>
    public void Show(
        IReadOnlyCollection<ArmyPosBase> standing,
        Func<ArmyPosBase, bool> isWaiting,
        IReadOnlyDictionary<uint, ArmyFightDrawWaittingEffect> signs,
        IReadOnlyDictionary<uint, int> waitingCounts
    )
    {
        var armiesByTile = standing.ToLookup(static army => army.Coord);
        foreach (var (coord, oldLabel) in labels.ToArray())
        {
            if (armiesByTile.Contains(coord) || waitingCounts.GetValueOrDefault(coord) > 0)
                continue;
            EngineObject.Destroy(oldLabel.Owner);
            labels.Remove(coord);
        }
        foreach (var tileArmies in armiesByTile)
        {
            var firstArmy = tileArmies.MinBy(army => (isWaiting(army), army.State))!;
            ShowName(
                GetLabel(tileArmies.Key, signs.ContainsKey(tileArmies.Key)),
                firstArmy,
                [.. tileArmies.Where(static army => !Island.IsHidden(army)).Select(static army => army.playerName)]
            );
        }
        foreach (var (coord, count) in waitingCounts)
        {
            if (count == 0 || armiesByTile.Contains(coord))
                continue;
            var label = GetLabel(coord, aboveSign: true);
            label.Text = $"× {count}";
            label.Color = MapText.OwnColor;
            ShowFace(label, null, null);
        }
    }

    AtlasText GetLabel(uint coord, bool aboveSign)
    {
        var (x, y) = PackedTile.Unpack(coord);
        if (!labels.TryGetValue(coord, out var label))
        {
            labels[coord] = label = MapText.Add(
                "Armies",
                map.GetCustomLayer("March", MarchObject.LayerDepth).Transform
            );
            label.Depth = int.MaxValue;
            TileMap.SetUpright(label.Transform);
            label.Transform.LocalPosition = map.GetUIPosByData(x, y);
        }
        label.FontSize = MapText.ScaledSize(MapText.Size);
        label.Pivot = new(0.5f, aboveSign ? AboveSign : GetHeightAboveFigures(x, y));
        return label;
    }

    static float GetHeightAboveFigures(int x, int y)
    {
        var tile = WorldMapManager.Instance.GetTileByDataCoord(x, y);
        return tile is not null && TilePicture.IsWater(tile) ? AboveMasts : AboveHeads;
    }

    /// <param name="firstArmy">The army whose player is named first.</param>
    /// <param name="players">The player of each army on the tile, without hidden ones.</param>
    static void ShowName(AtlasText label, ArmyPosBase firstArmy, IReadOnlyCollection<string> players)
    {
        var isOwn = firstArmy.playerName == API.Role.Name;
        var isHidden = Island.IsHidden(firstArmy);
        var playerNames = isHidden
            ? API.Text.GetUIString("UI_QuestionMask")
            : Wording.Armies(firstArmy.playerName, players);
        label.Text = firstArmy.IsWorking ? Wording.Labelled(playerNames, firstArmy.StateText) : playerNames;
        var relations = API.MapRelationTools;
        if (isOwn)
            label.Color = MapText.OwnColor;
        else if (isHidden)
            label.Color = MapText.Lighten(relations.SCENE_COLOR_REGION_ENEMY);
        else
            label.Color = MapText.Lighten(
                relations.GetSceneRelationColor(
                    firstArmy.nPosX,
                    firstArmy.nPosY,
                    firstArmy.allianceName,
                    firstArmy.playerName,
                    firstArmy.playerId,
                    TileAds.GRID_BELONG_NULL
                )
            );
        ShowFace(
            label,
            isHidden ? null : GetFace(firstArmy, isOwn),
            isHidden ? null : Tables.Get<DHeadFrameSerializer>()?.Get(firstArmy.frameID)?.Img
        );
    }

    /// <summary>
    /// Returns the portrait for an army: preferably that of its leading hero if it is the player's own, otherwise
    /// preferably that of its player.
    /// </summary>
    static Sprite? GetFace(ArmyPosBase army, bool isOwn)
    {
        var playerFace = FindFace(API.UITools.IconOf(army.iconID));
        var leaderFace = FindFace(
            isOwn
            && API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(army.strArmyUID) is { generalUID: var uid }
                ? GeneralInfoService.FindByUID(uid)?.strID ?? ""
                : army.strGeneralConfigID
        );
        return isOwn ? leaderFace ?? playerFace : playerFace ?? leaderFace;

        static Sprite? FindFace(string name) => AtlasManager.Instance.GetAtlas(Faces)?.GetSprite(name);
    }

    static void ShowFace(AtlasText label, Sprite? face, string? frame)
    {
        var position = new Vector3(
            -(label.TextWidth + FaceSize) / 2 - GapBeforeText,
            (0.5f - label.Pivot.Y) * label.Height,
            0
        );
        ShowPicture("Face", face, FaceSize, depthBelowLabel: 2);
        ShowPicture(
            "Frame",
            face is null || string.IsNullOrEmpty(frame)
                ? null
                : AtlasManager.Instance.GetSprite(AtlasManager.Common, frame),
            FrameSize,
            depthBelowLabel: 1
        );

        void ShowPicture(string child, Sprite? picture, int size, int depthBelowLabel)
        {
            var widget = label.Transform.Find(child)?.Owner.Get<TexturePicture>();
            if (widget is null && picture is null)
                return;
            widget ??= new SceneObject(child, label.Transform) { Layer = Regin.UILayer }.Add<TexturePicture>();
            widget.Owner.SetActive(picture is not null);
            if (picture is null)
                return;
            widget.Texture = picture.Texture;
            widget.Uv = picture.Uv;
            widget.Width = size;
            widget.Height = size;
            widget.Depth = label.Depth - depthBelowLabel;
            widget.Enabled = label.Enabled;
            widget.Transform.LocalPosition = position;
        }
    }
}

namespace VexaEngine.UI.Extends;

/// <summary>
/// The widget for each "kind" word in the layouts. Layouts add other components by class name, as in "+AutoScaleMono
/// roundT=0.6".
/// </summary>
public static class WidgetKinds
{
    const string DefaultCut = "Avatar";

    /// <summary>
    /// Registers the kinds. Must be called after the layouts' folder has been set, and before the first layout is
    /// built.
    /// </summary>
    public static void Register()
    {
        Layouts.AddKinds(typeof(WidgetKinds).Assembly);
        Layouts.AddKind<CCanvasScaler>("screen", SetScreen);
        Layouts.AddKind<CView>("panel", SetView);
        Layouts.AddKind<CText>("text", SetText);
        Layouts.AddKind<ImageText>("imagetext", SetImageText);
        Layouts.AddKind<NumText>("numtext", SetNumber);
        Layouts.AddKind<CImage>("image", SetImage);
        Layouts.AddKind<DragImage>("dragimage", SetImage);
        Layouts.AddKind<CStateImage>("state", SetStates);
        Layouts.AddKind<CPhotoImage>("photo", SetPhoto);
        Layouts.AddKind<CMaskPhotoImage>("maskphoto", SetMask);
        Layouts.AddKind<CRawImage>("raw", static (image, node) =>
            image.Scenery = IsBackground(node) || node.Extras.Exists(static part => part.Name == "cover")
        );
        Layouts.AddKind<HoleImage>("hole", static (image, _) => image.Texture = Texture.White);
        Layouts.AddKind<RectMaskCustome>("mask");
        Layouts.AddKind<CButton>("button", SetButton);
        Layouts.AddKind<CPressButton>("pressbutton", SetButton);
        Layouts.AddKind<LateButton>("latebutton", SetButton);
        Layouts.AddKind<RepeatButton>("repeatbutton", SetButton);
        Layouts.AddKind<CToggle>("toggle", SetToggle);
        Layouts.AddKind<CToggleGroup>("toggles", static (group, node) => group.allowSwitchOff = node.Flag("none"));
        Layouts.AddKind<CustomToggleGroup>("tabs", SetTabs);
        Layouts.AddKind<CInputField>("input");
        Layouts.AddKind<LoopVerticalScrollRect>("vlist", SetList);
        Layouts.AddKind<LoopHorizontalScrollRect>("hlist", SetList);
        Layouts.AddKind<LScrollRect>("drum", SetDrum);
        Layouts.AddKind<CScrollRect>("cards", SetCards);
        Layouts.AddKind<ScrollRectPool>("pool", static (pool, node) => pool.PoolName = node["cell"] ?? pool.PoolName);
    }

    // ---------- window

    static void SetScreen(CCanvasScaler scaler, LayoutNode node)
    {
        scaler.UiScaleMode = CCanvasScaler.ScaleMode.ScaleWithScreenSize;
        scaler.MatchMode = CCanvasScaler.ScreenMatchMode.Expand;
        scaler.ReferenceResolution = node.Pair("units", scaler.ReferenceResolution);
    }

    /// <summary>
    /// Reads the window's settings: view= names the background picture, deep= is the number of sorting orders that the
    /// window needs above itself, and map=1 keeps the world map running behind it.
    /// </summary>
    static void SetView(CView view, LayoutNode node)
    {
        view.Disable_WorldMap = !node.Flag("map");
        view.Child_Deep = (short)node.Integer("deep", 1);
        view.Background_Path = node["view"] ?? "";
        if (view.Background_Path != "" && PathOfBackground(node, path: "") is { } path)
            view.Background_Img = view.Transform.Find(path)?.Owner.Get<CRawImage>();
    }

    static bool IsBackground(LayoutNode node) =>
        node["art"]?.StartsWith(ResourceDefine.BackgroundPath, StringComparison.Ordinal) == true;

    static string? PathOfBackground(LayoutNode node, string path)
    {
        foreach (var child in node.Children)
        {
            var childPath = path == "" ? child.Name : path + "/" + child.Name;
            if (IsBackground(child))
                return childPath;
            if (PathOfBackground(child, childPath) is { } backgroundPath)
                return backgroundPath;
        }
        return null;
    }

    // ---------- texts

    static void SetText(CText text, LayoutNode node)
    {
        text.m_CFontData!.m_FontName = node["font"] ?? FontAtlas.DEFAULT_FONT;
        text.UIString = node["key"] ?? "";
    }

    static void SetImageText(ImageText text, LayoutNode node)
    {
        SetText(text, node);
        if (text.Owner.GetBelow<ImageGraphic>(inactiveToo: true) is not null)
            return;
        var pictures = new SceneObject("Pictures", text.Transform).Add<ImageGraphic>();
        FillParent(pictures.Box, text.Box.Pivot);
        pictures.atlasName = node["atlas"] ?? AtlasManager.Common;
    }

    static void SetNumber(NumText text, LayoutNode node)
    {
        text.AtalsName = node["atlas"] ?? AtlasManager.Common;
        text.Prefix = node["prefix"] ?? "";
        text.Symbol = node.Flag("sign");
        text.preserveAspect = true;
        text.Num = node.Integer("num");
        text.TouchTarget = false;
        if (Language.HasOwnDigits)
            AddDigitText(text);
    }

    /// <summary>
    /// Adds a text widget that writes the number. This is for languages with their own digits, because the atlases only
    /// have pictures of the digits 0 to 9.
    /// </summary>
    static void AddDigitText(NumText number)
    {
        var words = new SceneObject("Words", number.Transform).Add<CText>();
        FillParent(words.Box, number.Box.Pivot);
        var style = words.Style;
        style.BestFit = true;
        style.MaxSize = 60;
        style.Wrap = false;
        style.Face = TextFace.Bold;
        style.Shadow = new(0, 0, 0, 0.65f);
        style.Outline = true;
        style.Anchor = GetAnchor(number.Box.Pivot.X);
        words.Color = new(0.98f, 0.82f, 0.5f);
        words.TouchTarget = false;
        number.SetSpriteInfo();
    }

    static TextAnchor GetAnchor(float pivotX)
    {
        if (pivotX < 0.5f)
            return TextAnchor.MiddleLeft;
        return pivotX > 0.5f ? TextAnchor.MiddleRight : TextAnchor.MiddleCenter;
    }

    static void FillParent(CanvasRect box, Vector2 pivot)
    {
        box.AnchorMin = Vector2.Zero;
        box.AnchorMax = Vector2.One;
        box.SizeDelta = Vector2.Zero;
        box.Pivot = pivot;
    }

    // ---------- pictures

    /// <summary>Sets the image's atlas and sprite. A picture from a single file has no sprite name.</summary>
    static void SetImage(CImage image, LayoutNode node)
    {
        image.AtlasPath = node["atlas"] ?? AtlasManager.Common;
        image.SpriteName = node["art"] is { } art && (art.Contains(':') || !art.Contains('/')) ? art : "";
    }

    /// <summary>Reads the sprites of the states, which are written as states=0:SpriteA|1:SpriteB.</summary>
    static void SetStates(CStateImage image, LayoutNode node)
    {
        SetImage(image, node);
        image.DefaultState = node.Integer("state");
        image.States = [.. (node["states"] ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries).Select(State)];

        CStateImage.State State(string entry)
        {
            var parts = entry.Split(':', 2);
            return parts.Length == 2 && int.TryParse(parts[0], out var key)
                ? new(key, parts[1])
                : throw node.Fault($"states: '{entry}' is no number:sprite");
        }
    }

    static void SetPhoto(CPhotoImage image, LayoutNode node) =>
        image.SetNames(node["photo"] ?? "", node["cut"] ?? DefaultCut);

    static void SetMask(CMaskPhotoImage image, LayoutNode node)
    {
        SetPhoto(image, node);
        image.MaskSprite = node["mask"] is { } mask ? AtlasManager.Instance.GetSprite(AtlasManager.Common, mask) : null;
    }

    // ---------- controls

    static void SetButton(CButton button, LayoutNode node)
    {
        button.Sprites = StatesOf(node);
        if (button.Sprites.Any)
            button.Style = PressStyle.Swap;
        button.ClickSound = node["sound"] ?? "";
        Layouts.SetPress(button, node);
    }

    static void SetToggle(CToggle toggle, LayoutNode node)
    {
        toggle.Sprites = StatesOf(node);
        if (toggle.Sprites.Any)
            toggle.Style = PressStyle.Swap;
        toggle.ClickSound = node["sound"] ?? "";
        toggle.graphic = toggle.Transform.Find("Checkmark")?.Owner.Get<Graphic>();
        // Tint the background, because it covers the toggle's own image.
        if (toggle.Style == PressStyle.Tint)
            toggle.Target = toggle.Transform.Find("Background")?.Owner.Get<Graphic>();
        toggle.SetToogleIndex(node.Integer("index", toggle.Transform.IndexInParent));
        toggle.group = toggle.Owner.GetAbove<CToggleGroup>();
        toggle.Set(node.Flag("on"));
    }

    static StateSprites StatesOf(LayoutNode node) =>
        new()
        {
            Highlighted = node["over"] ?? "",
            Pressed = node["down"] ?? "",
            Disabled = node["off"] ?? "",
        };

    static void SetTabs(CustomToggleGroup tabs, LayoutNode node)
    {
        tabs.Background = node["rest"] ?? tabs.Background;
        tabs.Checkmark = node["chosen"] ?? tabs.Checkmark;
    }

    static void SetList(LoopScrollRect list, LayoutNode node)
    {
        // Don't let the layout set the cells' height, because they can change it when they are filled.
        if (list is LoopVerticalScrollRect && list.Content?.Owner.Get<LineGroup>() is { } line)
            line.SizeHeight = false;
        list.PrefabPool = list.Transform.Find("Pools")?.Owner.Get<ScrollRectPool>();
        if (list.PrefabPool is not null && node["cell"] is { } cell)
            list.PrefabPool.PoolName = cell;
    }

    /// <summary>
    /// Reads the drum's settings: dir=h makes it horizontal, item= is the length of an item, gap= the space between two
    /// items, and round= the drum's diameter. Content/Item is the template of the items, which are created in
    /// Content/Grid.
    /// </summary>
    static void SetDrum(LScrollRect scroll, LayoutNode node)
    {
        scroll.Content = scroll.Transform.Find("Content") as CanvasRect;
        if (scroll.Transform.Find("Content/Grid")?.Owner.Get<LoopGrid>() is not { } grid)
            throw node.Fault("a drum has a Content with an Item and a Grid");
        grid.mScrollRect = scroll;
        grid.mItem = scroll.Transform.Find("Content/Item")?.Owner.Get<LoopGridItem>();
        grid.bOpenClickMoveToMid = true;
        var isHorizontal = node["dir"] == "h";
        grid.mArrangeMent = isHorizontal ? LoopGrid.ArrangeMentType.Horizontal : LoopGrid.ArrangeMentType.Vertical;
        scroll.Horizontal = isHorizontal;
        scroll.Vertical = !isHorizontal;
        grid.ItemNormalSize = node.Integer("item", grid.ItemNormalSize);
        grid.TwoItemSpace = node.Integer("gap", grid.TwoItemSpace);
        grid.CylinderDiameter = node.Integer("round", grid.CylinderDiameter);
    }

    /// <summary>
    /// Sets up a strip of cards that can be dragged out of it. "Content" holds the cards, "Pools" provides their cells
    /// and "Places" their placeholders.
    /// </summary>
    static void SetCards(CScrollRect scroll, LayoutNode node)
    {
        if (scroll.Transform.Find("Content")?.Owner.Get<CHorizontalCardLayoutGroup>() is not { } strip)
            throw node.Fault("a strip of cards has a Content that lays them out");
        scroll.CardLayoutGroup = strip;
        scroll.Horizontal = true;
        scroll.Vertical = false;
        strip.scrollRect = scroll;
        strip.viewPort = scroll.Box;
        strip.PrefabPool = scroll.Transform.Find("Pools")?.Owner.Get<ScrollRectPool>();
        strip.ElementPool = scroll.Transform.Find("Places")?.Owner.Get<ScrollRectPool>();
        strip.animationCurve = Curve.Read(node["wide"] ?? "") ?? Curve.Straight;
    }
}

namespace Ordovan.GameLogic.UI;

// The placement of the card and its commands beside the tile, so that they fit on the screen.
public sealed partial class RedeployPanel
{
    /// <summary>The usual size of the ring around a building, relative to the ring's picture.</summary>
    const float CityRingScale = 0.85f;

    /// <summary>The size of the ring around a field, relative to the ring's picture.</summary>
    const float FieldRingScale = 0.36f;

    const float Gap = 10;

    /// <summary>The distance from the middle of a city to its walls.</summary>
    const float CityHalfWidth = 110;

    /// <summary>The distance from the foot of a city to the top of its towers.</summary>
    const float CityHeight = 200;

    /// <summary>The height of the card's picture.</summary>
    const float CardPictureHeight = 180;

    /// <summary>The maximum height of the lines below the picture.</summary>
    const float MaxLinesHeight = 350;

    /// <summary>The height of the frame's edge.</summary>
    const float CardEdgeHeight = 16;

    /// <summary>The minimum height of the lines below the picture when the card is shortened.</summary>
    const float MinLinesHeight = 200;

    /// <summary>The height by which the card becomes shorter in each step when it doesn't fit on the screen.</summary>
    const float LineHeight = 20;

    /// <summary>The height of the durability bar above the lines.</summary>
    const float BarHeight = 30;

    /// <summary>The component that keeps the card beside its tile when the map moves.</summary>
    OnTile anchor = null!;

    /// <summary>
    /// The player's city that the card would cover in its usual place to the right of the tile. The card is then to the
    /// left of the commands. Null if there is none.
    /// </summary>
    City? cityOnRight;

    /// <summary>
    /// The greatest height of the lines with which the card fits between the bars of the main screen.
    /// </summary>
    float linesHeightLimit = MaxLinesHeight;

    /// <summary>The part of the screen that the commands cover.</summary>
    public Rect CommandsArea =>
        commands.Count == 0
            ? default
            : SceneSign.AreaOf([buttons[0].Owner, buttons[commands.Count - 1].Owner], Canvas?.Camera);

    /// <summary>
    /// The part of the screen with the player's city to the right of the tile. Empty if the card is in its usual place.
    /// </summary>
    public Rect CityArea
    {
        get
        {
            if (
                cityOnRight is not { } city
                || WorldMapManager.GetWorldPosition(city.nPosX, city.nPosY) is not { } position
                || API.Camera.CurSceneCamera is not { Alive: true } camera
            )
                return default;
            var middle = camera.ToScreen(position);
            var size = new Vector2(2 * CityHalfWidth, CityHeight) * ScreenUnit;
            return new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
        }
    }

    /// <summary>The pixels in a unit of the window.</summary>
    static float ScreenUnit => Canvas.ScaleFor(new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT));

    /// <summary>
    /// Moves the map so that the bars of the main screen don't cover this window. If there isn't enough room, the
    /// commands may cover the list of marches, which then becomes shorter, or the card is shortened, because its lines
    /// can be scrolled. If even that doesn't help, at least the card stays visible.
    /// </summary>
    void MoveIntoView()
    {
        var step = FindMapStep(canCoverMarches: false)
            ?? FindMapStep(canCoverMarches: true)
            ?? ShortenCard(canCoverMarches: false)
            ?? ShortenCard(canCoverMarches: true)
            ?? SceneSign.OffsetToFreeSpace(SceneSign.AreaOf(mCard, Canvas?.Camera));
        if (step == default)
            return;
        Map.TileMap?.MoveByPixels(step);
        // Check again after this step, because there may now be room for the commands too.
        anchor.SetOnSettled(MoveIntoView);
    }

    /// <summary>Returns how far to move the map so that the bars of the main screen don't cover this window.</summary>
    /// <returns>Null when there is no room for both the commands and the card.</returns>
    Vector2? FindMapStep(bool canCoverMarches)
    {
        var area = SceneSign.AreaOf([mCommands.Owner, mCard.Owner], Canvas?.Camera);
        var step = SceneSign.OffsetToFreeSpace(area, canCoverMarches);
        return SceneSign.IsCovered(area with { X = area.X + step.X, Y = area.Y + step.Y }, canCoverMarches)
            ? null
            : step;
    }

    /// <summary>
    /// Shortens the card just enough that it fits on the screen after a small move of the map, so that the place itself
    /// stays visible. Returns that move, or null if nothing helps.
    /// </summary>
    /// <param name="canCoverMarches">Whether the commands may cover the list of marches, which then becomes
    /// shorter.</param>
    Vector2? ShortenCard(bool canCoverMarches)
    {
        var maxStep = SceneSign.AreaOf(mCard, Canvas?.Camera).Width;
        var maxReduction = Math.Max(0, mTipsRect.Size.Y - MinLinesHeight);
        var shortenedBy = 0f;
        Vector2? best = null;
        for (var reduction = 0f; reduction <= maxReduction; reduction += LineHeight)
        {
            if (FindStepWithShorterCard(reduction, canCoverMarches) is not { } step)
                continue;
            var isSmallStep = step.Length() < maxStep;
            if (best is null || isSmallStep)
            {
                best = step;
                shortenedBy = reduction;
            }
            if (isSmallStep)
                break;
        }
        if (shortenedBy == 0)
            return best;
        linesHeightLimit = mTipsRect.Size.Y - shortenedBy;
        ShowTips();
        return best;
    }

    /// <summary>Returns how far to move the map for a card that is shorter by the given height.</summary>
    /// <param name="canCoverMarches">Whether the commands may cover the list of marches. The card never may.</param>
    /// <returns>Null when the card or the commands would still be covered or cut off.</returns>
    Vector2? FindStepWithShorterCard(float reduction, bool canCoverMarches)
    {
        var card = SceneSign.AreaOf(mCard, Canvas?.Camera);
        var pixels = reduction * (card.Height / mCard.Size.Y);
        card = card with { Y = card.Y + pixels / 2, Height = card.Height - pixels };
        var step = SceneSign.OffsetToFreeSpace(card);
        var isCardFree = IsFree(card, mayCoverMarches: false);
        return isCardFree && (commands.Count == 0 || IsFree(CommandsArea, canCoverMarches)) ? step : null;

        bool IsFree(Rect area, bool mayCoverMarches)
        {
            var moved = area with { X = area.X + step.X, Y = area.Y + step.Y };
            return moved.X >= 0
                && moved.X + moved.Width <= Screen.Width
                && !SceneSign.IsCovered(moved, mayCoverMarches);
        }
    }

    /// <summary>
    /// Returns the player's city that the card would cover in its usual place to the right of the tile, or null.
    /// </summary>
    City? FindCoveredCity(Tile tile, TileMap map)
    {
        if (API.Camera.CurSceneCamera is not { Alive: true } camera)
            return null;
        var tileOnScreen = camera.ToScreen(map.UIPosToWorldPos(tile.localPostion));
        var unit = ScreenUnit;
        var cardStart = RingRadius + Gap;
        return API.DataService.Running<CityInfoService>()?.CityList.Find(IsUnderCard);

        bool IsUnderCard(City city)
        {
            var cityOnScreen = camera.ToScreen(map.UIPosToWorldPos(map.GetUIPosByData(city.nPosX, city.nPosY)));
            var offset = (cityOnScreen - tileOnScreen) / unit;
            if (Canvases.IsRightToLeft)
                offset.X = -offset.X;
            return offset.X > cardStart
                && offset.X < cardStart + mCard.Size.X + CityHalfWidth
                && Math.Abs(offset.Y) < (CardPictureHeight + MaxLinesHeight + CityHeight) / 2;
        }
    }

    float RingRadius => mMark.Size.X * (place?.Building is null ? FieldRingScale : CityRingScale) / 2;

    /// <summary>
    /// Returns the width of a building relative to a player's city of level 1, within certain limits.
    /// </summary>
    static float GetRelativeWidth(WorldBuildInfo build)
    {
        const float minWidth = 0.75f;
        const float maxWidth = 1.8f;
        if (
            MapCity.Get(build.ServerX, build.ServerY)?.mResPair is not { } pair
            || MapSprites.GetCity(MapCity.PlayerStyle, level: 1) is not { } defaultCity
            || MapSprites.GetSheet(pair.PrefabPath).GetValueOrDefault(pair.SpriteName) is not { } sprite
        )
            return 1;
        return Math.Clamp(sprite.Area.Width / defaultCity.Area.Width, minWidth, maxWidth);
    }

    /// <summary>Moves the commands close to the ring, even if they are smaller than usual.</summary>
    void PlaceCommands()
    {
        var x = -RingRadius - Gap - mCommands.Size.X * mCommands.LocalScale.X / 2;
        mCommands.AnchoredPosition = mCommands.AnchoredPosition with { X = x };
    }

    /// <summary>Places everything close to the ring, and makes the card as high as its lines.</summary>
    void PlaceParts(float linesHeight)
    {
        // Let the front of the ring pass just above the names.
        const float ringPerNamesHeight = -0.0042f;
        anchor.RingScale = place?.Building is not { } build
            ? new(FieldRingScale)
            : new(
                CityRingScale * GetRelativeWidth(build),
                MapCity.Get(build.ServerX, build.ServerY)?.NamesHeight * ringPerNamesHeight ?? CityRingScale,
                1
            );
        // The ring lies on the ground, so a building hides its far half.
        mRing.SetActive(place?.Building is null);
        mRingBefore.SetActive(place?.Building is not null);
        var distance = RingRadius + Gap;
        PlaceCommands();
        var cardX = distance + mCard.Size.X / 2;
        if (cityOnRight is not null)
            cardX = -distance - mCommands.Size.X - Gap - mCard.Size.X / 2;
        var shift = cardX - mCard.AnchoredPosition.X;
        var oldHeight = mCard.Size.Y;
        var headHeight = CardPictureHeight + (place?.Detail is { FullWalls: > 0 } ? BarHeight : 0);
        mCard.Size = mCard.Size with { Y = headHeight + linesHeight + CardEdgeHeight };
        mTipsRect.Size = mTipsRect.Size with { Y = linesHeight };
        // The card grows up and down. Move its title and buttons along with its top.
        var offsetY = (mCard.Size.Y - oldHeight) / 2;
        mCard.AnchoredPosition += new Vector2(shift, 0);
        foreach (var part in (ReadOnlySpan<Component>)[mTitle, mBtnCollect, mBtnShare, mBtnMail, mBtnOtherLord])
            ((CanvasRect)part.Transform).AnchoredPosition += new Vector2(shift, offsetY);
        mTipsRect.AnchoredPosition = new(mCard.AnchoredPosition.X, (CardEdgeHeight - headHeight) / 2);
    }

    /// <summary>
    /// Returns the height of the lines that fit completely. The marker "More" tells the player that there are others.
    /// </summary>
    float GetHeightOfFittingLines(IEnumerable<TipsInfo> lines)
    {
        var height = 0f;
        foreach (var line in lines)
        {
            if (height + RedeployTipsCell.GetHeight(line) > linesHeightLimit)
                break;
            height += RedeployTipsCell.GetHeight(line);
        }
        return height;
    }
}

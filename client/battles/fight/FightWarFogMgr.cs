namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The shading of the battlefield. It darkens the corners, except around soldiers, and colours the ground that each
/// side holds, so that the front line can be seen. It follows the soldiers with a delay, and is a small texture that is
/// enlarged smoothly.
/// </summary>
public sealed class FightWarFogMgr
{
    const int TilesAcross = 64;
    const int TilesDown = 32;

    // How far a soldier lights up the ground, in tiles: to the left and right, and up and down.
    const int ActorViewXLength = 9;
    const int ActorViewYLength = 6;

    /// <summary>
    /// The number of frames after which the tiles are computed again. Each time, the picture comes closer to them by
    /// <see cref="StepShare"/>.
    /// </summary>
    const int FramesPerUpdate = 4;

    const float StepShare = 0.16f;

    /// <summary>
    /// The row of tiles, counted from below, at which the darkening ends. The sky above it stays bright.
    /// </summary>
    const float Horizon = 24;

    /// <summary>The number of rows over which the darkening fades.</summary>
    const float FadingRows = 7;

    /// <summary>
    /// The point at which the darkening begins, as a share of the distance from the middle to the edge. The ground
    /// inside keeps its brightness.
    /// </summary>
    const float BrightShare = 0.7f;

    /// <summary>
    /// The picture's size relative to the screen. It is slightly larger, because a shaking camera looks past the edge.
    /// </summary>
    const float BeyondEdge = 1.05f;

    static readonly Color night = new(0.0375f, 0.0625f, 0.1625f, 0.3f);

    /// <summary>The ground's colours for the left side and for the right side.</summary>
    static readonly Color[] sideColors = [new(0.05f, 0.3f, 0.88f, 0.33f), new(0.75f, 0.06f, 0.05f, 0.29f)];

    /// <summary>How near a soldier must be, from 0 to 1, before the ground takes the colour of his side.</summary>
    const float MinNearness = 0.4f;

    readonly Texture tiles = new(TilesAcross, TilesDown);
    readonly Color32[] pixels = new Color32[TilesAcross * TilesDown];

    // For each tile, how near the soldiers of each side are, from 0 to 1.
    readonly Vector2[] targetNearness = new Vector2[TilesAcross * TilesDown];
    readonly Vector2[] shownNearness = new Vector2[TilesAcross * TilesDown];

    readonly Camera camera;
    readonly SceneObject fog;

    /// <summary>Half the width and half the height of the area that is covered.</summary>
    Vector2 halfSize;

    readonly Color darkness = night;
    int frame;

    public FightWarFogMgr(Transform parent, Camera camera)
    {
        this.camera = camera;
        if (Tables.Get<DSceneEffectColorSer>()?.GetBySceneType(SceneType.FightScene) is { color: var tint })
            darkness = new(night.R * tint.R, night.G * tint.G, night.B * tint.B, night.A * tint.A);
        fog = new SceneObject("FightWarFog", parent) { Layer = Layers.Of(FightScene.Layer) };
        var renderer = fog.Add<SpriteRenderer>();
        renderer.Sprite = new()
        {
            Texture = tiles,
            Area = new(X: 0, Y: 0, TilesAcross, TilesDown),
            PixelsPerUnit = 1,
        };
        renderer.SortingLayer = "Lower";
        FitToScreen();
    }

    /// <summary>Adapts the shading to the shape of the screen.</summary>
    public void FitToScreen()
    {
        halfSize = new Vector2(camera.Aspect, 1) * (BattleCamera.MaxSize(camera) * BeyondEdge);
        fog.Transform.LocalScale = new(2 * halfSize.X / TilesAcross, 2 * halfSize.Y / TilesDown, 1);
    }

    /// <param name="isImmediate">Whether to show the new state without a delay, as at the start of the battle.</param>
    public void Update(List<Team> teams, bool isImmediate = false)
    {
        if (!isImmediate && ++frame % FramesPerUpdate != 0)
            return;
        Array.Clear(targetNearness);
        foreach (var team in teams)
        foreach (var actor in team.Actors)
        foreach (var soldier in actor.Soldiers)
            if (soldier.IsStanding)
                LightUp(soldier.GroundPosition, soldier.Side);
        for (var i = 0; i < shownNearness.Length; i++)
        {
            shownNearness[i] = isImmediate
                ? targetNearness[i]
                : Vector2.Lerp(shownNearness[i], targetNearness[i], StepShare);
            pixels[i] = GetColor(shownNearness[i], i % TilesAcross, i / TilesAcross).ToColor32();
        }
        tiles.SetAll(pixels);
        tiles.Apply();
    }

    /// <summary>Returns the colour of a tile: that of the side that holds it, mixed with the darkness of the corners.</summary>
    /// <param name="nearness">How near the soldiers of the left and of the right side are, from 0 to 1.</param>
    Color GetColor(Vector2 nearness, int column, int row)
    {
        var (left, right) = (nearness.X, nearness.Y);
        var side = sideColors[left > right ? 0 : 1];
        var darkAlpha = darkness.A * (1 - Math.Max(left, right)) * GetCornerDarkness(column, row);
        var dominance = Math.Abs(left - right);
        var closeness = Math.Max(0, (Math.Max(left, right) - MinNearness) / (1 - MinNearness));
        var sideAlpha = side.A * Math.Min(dominance, closeness) * GetRowStrength(row);
        return Colors.Blend(darkness, side, sideAlpha / Math.Max(sideAlpha + darkAlpha, 0.001f)) with
        {
            A = Math.Max(darkAlpha, sideAlpha),
        };
    }

    static float GetCornerDarkness(int column, int row)
    {
        var horizontal = 2 * (column + 0.5f) / TilesAcross - 1;
        var vertical = 2 * (row + 0.5f) / TilesDown - 1;
        var distance = Math.Clamp(
            (MathF.Sqrt(horizontal * horizontal + vertical * vertical) - BrightShare) / (MathF.Sqrt(2) - BrightShare),
            0,
            1
        );
        return distance * GetRowStrength(row);
    }

    /// <summary>
    /// Returns how strong the effect is in a row of tiles. It fades towards the sky, which isn't visible from above.
    /// </summary>
    static float GetRowStrength(int row) => BattleUtils.FromAbove ? 1 : Math.Clamp((Horizon - row) / FadingRows, 0, 1);

    void LightUp(Vector2 position, ScreenSide side)
    {
        var x = (int)((position.X / halfSize.X + 1) / 2 * TilesAcross);
        var y = (int)((position.Y / halfSize.Y + 1) / 2 * TilesDown);
        for (var row = Math.Max(0, y - ActorViewYLength); row <= Math.Min(TilesDown - 1, y + ActorViewYLength); row++)
        for (
            var column = Math.Max(0, x - ActorViewXLength);
            column <= Math.Min(TilesAcross - 1, x + ActorViewXLength);
            column++
        )
        {
            var horizontal = (column - x) / (float)ActorViewXLength;
            var vertical = (row - y) / (float)ActorViewYLength;
            ref var tile = ref targetNearness[row * TilesAcross + column];
            var nearness = 1 - (horizontal * horizontal + vertical * vertical);
            tile = Vector2.Max(tile, side == ScreenSide.Left_Blue ? new(nearness, 0) : new(0, nearness));
        }
    }
}

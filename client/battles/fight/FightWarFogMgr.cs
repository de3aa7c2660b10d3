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
    /// <see cref="Share"/>.
    /// </summary>
    const int Frames = 4;

    const float Share = 0.16f;

    /// <summary>
    /// The row of tiles, counted from below, at which the darkening ends. The sky above it stays bright.
    /// </summary>
    const float Horizon = 24;

    /// <summary>The number of rows over which the darkening fades.</summary>
    const float Haze = 7;

    /// <summary>
    /// Where the darkening begins, as a share of the distance from the middle to the edge. The ground inside keeps its
    /// brightness.
    /// </summary>
    const float Bright = 0.7f;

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
    readonly Vector2[] wanted = new Vector2[TilesAcross * TilesDown];
    readonly Vector2[] shown = new Vector2[TilesAcross * TilesDown];

    readonly Camera eye;
    readonly SceneObject fog;

    /// <summary>Half the width and half the height of the area that is covered.</summary>
    Vector2 half;

    readonly Color gloom = night;
    int frame;

    public FightWarFogMgr(Transform parent, Camera eye)
    {
        this.eye = eye;
        if (Tables.Get<DSceneEffectColorSer>()?.GetBySceneType(SceneType.FightScene) is { color: var tint })
            gloom = new(night.R * tint.R, night.G * tint.G, night.B * tint.B, night.A * tint.A);
        fog = new SceneObject("FightWarFog", parent) { Layer = Layers.Of(FightScene.Layer) };
        var picture = fog.Add<SpriteRenderer>();
        (picture.Sprite, picture.SortingLayer) = (
            new()
            {
                Texture = tiles,
                Area = new(0, 0, TilesAcross, TilesDown),
                PixelsPerUnit = 1,
            },
            "Lower"
        );
        FitToScreen();
    }

    /// <summary>Adapts the picture to the shape of the screen.</summary>
    public void FitToScreen()
    {
        half = new Vector2(eye.Aspect, 1) * (BattleCamera.MaxSize(eye) * BeyondEdge);
        fog.Transform.LocalScale = new(2 * half.X / TilesAcross, 2 * half.Y / TilesDown, 1);
    }

    /// <param name="atOnce">Whether to show the new state without a delay, as at the start of the battle.</param>
    public void Update(List<Team> teams, bool atOnce = false)
    {
        if (!atOnce && ++frame % Frames != 0)
            return;
        Array.Clear(wanted);
        foreach (var team in teams)
        foreach (var actor in team.Actors)
        foreach (var soldier in actor.Soldiers)
            if (soldier.IsStanding)
                LightUp(soldier.GroundPosition, soldier.Side);
        for (var i = 0; i < shown.Length; i++)
        {
            shown[i] = atOnce ? wanted[i] : Vector2.Lerp(shown[i], wanted[i], Share);
            var left = shown[i].X;
            var right = shown[i].Y;
            var side = sideColors[left > right ? 0 : 1];
            var dark = gloom.A * (1 - Math.Max(left, right)) * Corner(i % TilesAcross, i / TilesAcross);
            var tint =
                side.A
                * Math.Min(
                    Math.Abs(left - right),
                    Math.Max(0, (Math.Max(left, right) - MinNearness) / (1 - MinNearness))
                )
                * Ground(i / TilesAcross);
            pixels[i] = (
                Colors.Blend(gloom, side, tint / Math.Max(tint + dark, 0.001f)) with
                {
                    A = Math.Max(dark, tint),
                }
            ).ToColor32();
        }
        tiles.SetAll(pixels);
        tiles.Apply();
    }

    static float Corner(int column, int row)
    {
        var across = 2 * (column + 0.5f) / TilesAcross - 1;
        var up = 2 * (row + 0.5f) / TilesDown - 1;
        var far = Math.Clamp((MathF.Sqrt(across * across + up * up) - Bright) / (MathF.Sqrt(2) - Bright), 0, 1);
        return far * Ground(row);
    }

    /// <summary>
    /// Returns how strong the effect is in a row of tiles. It fades towards the sky, which isn't visible from above.
    /// </summary>
    static float Ground(int row) => BattleUtils.FromAbove ? 1 : Math.Clamp((Horizon - row) / Haze, 0, 1);

    void LightUp(Vector2 at, ScreenSide side)
    {
        var x = (int)((at.X / half.X + 1) / 2 * TilesAcross);
        var y = (int)((at.Y / half.Y + 1) / 2 * TilesDown);
        for (var row = Math.Max(0, y - ActorViewYLength); row <= Math.Min(TilesDown - 1, y + ActorViewYLength); row++)
        for (
            var column = Math.Max(0, x - ActorViewXLength);
            column <= Math.Min(TilesAcross - 1, x + ActorViewXLength);
            column++
        )
        {
            var across = (column - x) / (float)ActorViewXLength;
            var up = (row - y) / (float)ActorViewYLength;
            ref var tile = ref wanted[row * TilesAcross + column];
            var near = 1 - (across * across + up * up);
            tile = Vector2.Max(tile, side == ScreenSide.Left_Blue ? new(near, 0) : new(0, near));
        }
    }
}

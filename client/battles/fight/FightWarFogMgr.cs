namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// A little gloom in the corners that clears round everybody who stands, and on the ground the colour of the side that holds it: where
/// both meet runs the front, and who is pushed loses ground. Both slowly follow the men. A small picture, softly enlarged.
/// </summary>
public sealed class FightWarFogMgr
{
    const int TilesAcross = 64, TilesDown = 32;
    /// <summary>How far somebody lights up the ground, in tiles; up and down it is less.</summary>
    const int ActorViewXLength = 9, ActorViewYLength = 6;
    /// <summary>Tiles are painted anew once in so many frames, and each time the picture goes so much of its way.</summary>
    const int Frames = 4;
    const float Share = 0.16f;
    /// <summary>The sky stays bright: tiles from below, and over how many the gloom fades.</summary>
    const float Horizon = 24, Haze = 7;
    /// <summary>How far from the middle the gloom begins, in halves of the field: the field itself is as bright as it is painted.</summary>
    const float Bright = 0.7f;
    /// <summary>A camera that shakes looks past the edge of the screen.</summary>
    const float BeyondEdge = 1.05f;

    static readonly Color night = new(0.0375f, 0.0625f, 0.1625f, 0.3f);
    /// <summary>The left side's, and the right side's.</summary>
    static readonly Color[] held = [new(0.05f, 0.3f, 0.88f, 0.33f), new(0.75f, 0.06f, 0.05f, 0.29f)];
    /// <summary>So near somebody the ground begins to take his colour.</summary>
    const float Held = 0.4f;

    readonly Texture tiles = new(TilesAcross, TilesDown);
    readonly Color32[] pixels = new Color32[TilesAcross * TilesDown];
    /// <summary>How near somebody of each side stands, from 0 to 1.</summary>
    readonly Vector2[] wanted = new Vector2[TilesAcross * TilesDown], shown = new Vector2[TilesAcross * TilesDown];
    readonly Camera eye;
    readonly SceneObject fog;
    /// <summary>Half the width and half the height of what it covers.</summary>
    Vector2 half;
    readonly Color gloom = night;
    int frame;

    public FightWarFogMgr(Transform parent, Camera eye)
    {
        this.eye = eye;
        if (API.Serial.GetXmlSerializer<DSceneEffectColorSer>()?.GetBySceneType(SceneType.FightScene) is { color: var tint })
            gloom = new(night.R * tint.R, night.G * tint.G, night.B * tint.B, night.A * tint.A);
        fog = new SceneObject("FightWarFog", parent) { Layer = Layers.Of(FightScene.Layer) };
        var picture = fog.Add<SpriteRenderer>();
        (picture.Sprite, picture.SortingLayer) = (new() { Texture = tiles, Area = new(0, 0, TilesAcross, TilesDown), PixelsPerUnit = 1 }, "Lower");
        Fit();
    }

    /// <summary>Covers a screen of any shape.</summary>
    public void Fit()
    {
        half = new Vector2(eye.Aspect, 1) * (BattleCamera.MaxSize(eye) * BeyondEdge);
        fog.Transform.LocalScale = new(2 * half.X / TilesAcross, 2 * half.Y / TilesDown, 1);
    }

    /// <param name="atOnce">For the first look.</param>
    public void Update(List<Team> teams, bool atOnce = false)
    {
        if (!atOnce && ++frame % Frames != 0) return;
        Array.Clear(wanted);
        foreach (var team in teams)
            foreach (var actor in team.Actors)
                foreach (var soldier in actor.Soldiers)
                    if (soldier.Stands) LightUp(soldier.Foot, soldier.Side);
        for (var i = 0; i < shown.Length; i++)
        {
            shown[i] = atOnce ? wanted[i] : Vector2.Lerp(shown[i], wanted[i], Share);
            var (left, right) = (shown[i].X, shown[i].Y);
            var side = held[left > right ? 0 : 1];
            var dark = gloom.A * (1 - Math.Max(left, right)) * Corner(i % TilesAcross, i / TilesAcross);
            var tint = side.A * Math.Min(Math.Abs(left - right), Math.Max(0, (Math.Max(left, right) - Held) / (1 - Held))) * Ground(i / TilesAcross);
            pixels[i] = (Colors.Blend(gloom, side, tint / Math.Max(tint + dark, 0.001f)) with { A = Math.Max(dark, tint) }).ToColor32();
        }
        tiles.SetAll(pixels);
        tiles.Apply();
    }

    static float Corner(int column, int row)
    {
        var (across, up) = (2 * (column + 0.5f) / TilesAcross - 1, 2 * (row + 0.5f) / TilesDown - 1);
        var far = Math.Clamp((MathF.Sqrt(across * across + up * up) - Bright) / (MathF.Sqrt(2) - Bright), 0, 1);
        return far * Ground(row);
    }

    /// <summary>From above there is no sky.</summary>
    static float Ground(int row) => BattleUtils.FromAbove ? 1 : Math.Clamp((Horizon - row) / Haze, 0, 1);

    void LightUp(Vector2 at, ScreenSide side)
    {
        var (x, y) = ((int)((at.X / half.X + 1) / 2 * TilesAcross), (int)((at.Y / half.Y + 1) / 2 * TilesDown));
        for (var row = Math.Max(0, y - ActorViewYLength); row <= Math.Min(TilesDown - 1, y + ActorViewYLength); row++)
            for (var column = Math.Max(0, x - ActorViewXLength); column <= Math.Min(TilesAcross - 1, x + ActorViewXLength); column++)
            {
                var (across, up) = ((column - x) / (float)ActorViewXLength, (row - y) / (float)ActorViewYLength);
                ref var tile = ref wanted[row * TilesAcross + column];
                var near = 1 - (across * across + up * up);
                tile = Vector2.Max(tile, side == ScreenSide.Left_Blue ? new(near, 0) : new(0, near));
            }
    }
}

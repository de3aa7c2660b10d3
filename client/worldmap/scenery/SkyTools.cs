/*
 * Picks random numbers for sizes and places, and prepares pictures from a pool for display.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>Functions that clouds and birds share.</summary>
static class SkyTools
{
    const float FadeSeconds = 2;

    public static float RandomBetween(float min, float max) => min + Random.Shared.NextSingle() * (max - min);

    public static SceneObject? Prepare(SceneObject? item, bool fadeIn, string sortLayer, float alpha)
    {
        if (item?.Get<SpriteRenderer>() is not { } renderer)
            return null;
        renderer.SortingLayer = sortLayer;
        // Alpha is set in both cases, so a reused picture doesn't keep its last value.
        renderer.Color = renderer.Color with { A = fadeIn ? 0 : alpha };
        if (fadeIn)
            TweenAlpha.Begin(item, FadeSeconds, alpha);
        return item;
    }
}

namespace ArtTool.Paint;

static class Easing
{
    /// <summary>Returns a value that rises smoothly from 0 at "from" to 1 at "to".</summary>
    public static float Smooth(float from, float to, float value)
    {
        var share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }
}

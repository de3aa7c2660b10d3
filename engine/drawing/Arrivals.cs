using System.Diagnostics;
namespace Engine;

/// <summary>
/// Pictures and shaders on their way to the graphics card. Usually whatever is to be drawn is brought there at once. While something
/// covers the picture, as a loading view does, it is left out instead and comes beside the frames, so that none of them lasts long.
/// </summary>
public static class Arrivals
{
    /// <summary>What a frame gives to pictures that were unpacked: less while somebody sees how smoothly it goes.</summary>
    const double FrameShareMilliseconds = 6, SeenShareMilliseconds = 1.5;
    /// <summary>Unpacked pictures are large: so few are in memory at a time.</summary>
    const int AtOnce = 3;
    /// <summary>What is shown may show more in the next frame.</summary>
    const int WholeFrames = 3;

    static readonly List<Texture> pictures = [];
    static int shaderFrame = -1, heldFrame = -1;
    static bool shaderWaits;

    /// <summary>Set it once the view that covers the others is itself on the screen.</summary>
    public static bool Covered { get; set; }

    /// <summary>Somebody wants to see the frame as it should be, whatever it costs.</summary>
    internal static bool AtAnyPrice { get; set; }

    internal static bool Patient => Covered && !AtAnyPrice;

    /// <summary>A routine that ends the cover once nothing is missing below it.</summary>
    public static IEnumerator<Wait?> Uncover(Action then)
    {
        for (var whole = 0; whole < WholeFrames; whole = shaderWaits || heldFrame == Time.Frame || pictures.Count > 0 ? 0 : whole + 1) yield return null;
        Covered = false;
        then();
    }

    /// <summary>What lies below the cover is still being built: it stays for this frame.</summary>
    public static void Hold() => heldFrame = Time.Frame;

    /// <summary>It will be drawn before long, such as clouds that come up later: it goes to the card beside the frames, and stays there.</summary>
    public static void Expect(Texture picture)
    {
        if (!Painter.Shows) return;
        if (picture.IsThere) picture.StayOnCard();
        else if (!pictures.Contains(picture)) pictures.Add(picture);
    }

    /// <summary>Whether a picture can be drawn now. If not, it is on its way.</summary>
    internal static bool Has(Texture picture)
    {
        if (picture.IsThere || AtAnyPrice || !(Covered || GameLoop.Live && picture.MayComeLate)) return true;
        if (!pictures.Contains(picture)) pictures.Add(picture);
        return false;
    }

    /// <summary>Whether there is time for one more shader: the driver translates it when it first draws.</summary>
    internal static bool HasTimeForShader()
    {
        if (!Patient || shaderFrame != Painter.Frame)
        {
            shaderFrame = Painter.Frame;
            return true;
        }
        return !(shaderWaits = true);
    }

    internal static void Step()
    {
        shaderWaits = false;
        var (start, share) = (Stopwatch.GetTimestamp(), Covered ? FrameShareMilliseconds : SeenShareMilliseconds);
        for (var i = 0; i < Math.Min(AtOnce, pictures.Count) && Stopwatch.GetElapsedTime(start).TotalMilliseconds < share;)
        {
            if (!pictures[i].Alive || !pictures[i].Bring()) pictures.RemoveAt(i);
            else if (pictures[i].Unpacking) i++;
        }
    }

    internal static void Forget()
    {
        pictures.Clear();
        (Covered, shaderWaits, shaderFrame, heldFrame) = (false, false, -1, -1);
    }
}

using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>
/// A player for animation clips of its object and those below it. The first clip starts whenever the object is enabled.
/// </summary>
public sealed class ClipPlayer : Component
{
    Clip? playing;
    float time;
    float remainingFade;
    int nextCall;

    [Saved]
    public Clip[] Clips { get; set; } = [];

    [Saved]
    public float Speed { get; set; } = 1;

    /// <summary>The name of the clip that is playing or has played to its end.</summary>
    public string State => playing?.Name ?? "";

    public void Play(string state) => Fade(state, seconds: 0);

    /// <summary>Starts a clip, with a smooth transition from the previous one.</summary>
    public void Fade(string state, float seconds)
    {
        if (Array.Find(Clips, c => c.Name == state) is not { } clip)
        {
            Log.Warning($"\"{Name}\" has no clip \"{state}\".");
            return;
        }
        playing = clip;
        time = 0;
        nextCall = 0;
        remainingFade = seconds;
    }

    protected internal override void WhenEnabled()
    {
        if (Clips.Length > 0)
            Play(Clips[0].Name);
    }

    protected internal override void WhenFrame()
    {
        if (playing is not { } clip)
            return;
        var step = Time.Delta * Speed;
        time += step;
        // Stop here if the method starts another clip, whose calls are not due yet.
        while (nextCall < clip.Calls.Length && clip.Calls[nextCall].Time <= time && ReferenceEquals(playing, clip))
            Call(clip.Calls[nextCall++].Operation);
        if (!ReferenceEquals(playing, clip))
            return;

        var share = remainingFade > step ? step / remainingFade : 1;
        remainingFade = Math.Max(0, remainingFade - step);
        foreach (var track in clip.Tracks)
            if (track.Keys.Length > 0)
                Apply(track, share);
        if (time < clip.Length)
            return;
        if (clip.Loop && clip.Length > 0)
            (time, nextCall) = (time % clip.Length, 0);
        else
            time = clip.Length;
    }

    /// <param name="share">How far to go from the current value to that of the clip, from 0 to 1.</param>
    void Apply(ClipTrack track, float share)
    {
        var target = track.Path == "" ? Transform : Transform.Find(track.Path);
        if (target is null)
            return;
        var value = track.ValueAt(Math.Min(time, playing!.Length));
        switch (track.Value)
        {
            case ClipValue.Position:
                target.LocalPosition = Vector3.Lerp(target.LocalPosition, value, share);
                break;
            case ClipValue.Scale:
                target.LocalScale = Vector3.Lerp(target.LocalScale, value, share);
                break;
            case ClipValue.Angles:
                target.LocalRotation = Quaternion.Slerp(target.LocalRotation, Space.FromAngles(value), share);
                break;
            default:
                var currentAlpha = Tint.AlphaOf(target.Owner);
                Tint.SetAlpha(target.Owner, currentAlpha + (value.X - currentAlpha) * share);
                break;
        }
    }

    void Call(string operation)
    {
        var isCalled = false;
        foreach (var component in Owner.Parts.ToArray())
        {
            var method = component
                .GetType()
                .GetMethod(operation, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
            if (method is null)
                continue;
            isCalled = true;
            try
            {
                method.Invoke(component, null);
            }
            catch (TargetInvocationException e)
            {
                Log.Error(e.InnerException ?? e, $"{operation} called by a clip of \"{Name}\"");
            }
        }
        if (!isCalled)
            Log.Warning($"A clip calls {operation}, which no component of \"{Name}\" has.");
    }
}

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
    float fade;
    int nextCall;

    [Saved]
    public Clip[] Clips { get; set; } = [];

    [Saved]
    public float Speed { get; set; } = 1;

    /// <summary>The name of the clip that is playing or has played to its end.</summary>
    public string State => playing?.Name ?? "";

    public void Play(string state) => Fade(state, 0);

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
        fade = seconds;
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
        while (nextCall < clip.Calls.Length && clip.Calls[nextCall].At <= time && ReferenceEquals(playing, clip))
            Call(clip.Calls[nextCall++].Operation);
        if (!ReferenceEquals(playing, clip))
            return;

        var part = fade > step ? step / fade : 1;
        fade = Math.Max(0, fade - step);
        foreach (var track in clip.Tracks)
            if (track.Keys.Length > 0)
                Apply(track, part);
        if (time < clip.Length)
            return;
        if (clip.Loop && clip.Length > 0)
            (time, nextCall) = (time % clip.Length, 0);
        else
            time = clip.Length;
    }

    /// <param name="part">How far to go from the current value to that of the clip, from 0 to 1.</param>
    void Apply(ClipTrack track, float part)
    {
        var target = track.Path == "" ? Transform : Transform.Find(track.Path);
        if (target is null)
            return;
        var value = track.ValueAt(Math.Min(time, playing!.Length));
        switch (track.Value)
        {
            case ClipValue.Position:
                target.LocalPosition = Vector3.Lerp(target.LocalPosition, value, part);
                break;
            case ClipValue.Scale:
                target.LocalScale = Vector3.Lerp(target.LocalScale, value, part);
                break;
            case ClipValue.Angles:
                target.LocalRotation = Quaternion.Slerp(target.LocalRotation, Space.FromAngles(value), part);
                break;
            default:
                var now = Tint.AlphaOf(target.Owner);
                Tint.SetAlpha(target.Owner, now + (value.X - now) * part);
                break;
        }
    }

    void Call(string operation)
    {
        var called = false;
        foreach (var part in Owner.Parts.ToArray())
        {
            var method = part.GetType()
                .GetMethod(operation, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []);
            if (method is null)
                continue;
            called = true;
            try
            {
                method.Invoke(part, null);
            }
            catch (TargetInvocationException e)
            {
                Log.Error(e.InnerException ?? e, $"{operation} called by a clip of \"{Name}\"");
            }
        }
        if (!called)
            Log.Warning($"A clip calls {operation}, which no component of \"{Name}\" has.");
    }
}

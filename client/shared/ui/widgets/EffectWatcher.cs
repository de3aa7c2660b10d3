namespace VexaEngine.UI.Extends;

/// <summary>The component that replays an effect made of particles and animated parts.</summary>
public sealed class EffectWatcher : Component
{
    readonly List<ClipPlayer> animated = [];
    readonly List<Particles> particlesystem = [];
    float hideTime;

    /// <summary>Finds the parts of the effect. Must be called again after parts have been added.</summary>
    public void Collect()
    {
        animated.Clear();
        particlesystem.Clear();
        Owner.ListBelow(animated, inactiveToo: true);
        Owner.ListBelow(particlesystem, inactiveToo: true);
    }

    /// <summary>Plays the effect from the beginning.</summary>
    public void ResetEffect()
    {
        if (animated.Count + particlesystem.Count == 0)
            Collect();
        foreach (var part in animated)
            if (part is { Alive: true, State: not "" })
                part.Play(part.State);
        foreach (var particles in particlesystem)
        {
            if (!particles.Alive)
                continue;
            particles.Stop();
            particles.Clear();
            particles.Clock = 0;
            particles.Play();
        }
    }

    /// <summary>
    /// Shows the effect once, for example to celebrate something, and hides it after the given time. That must be long
    /// enough for the last particles.
    /// </summary>
    public void PlayOnce(float seconds = 2.5f)
    {
        hideTime = Time.Now + seconds;
        Owner.SetActive(true);
        ResetEffect();
    }

    protected override void WhenFrame()
    {
        if (hideTime == 0 || Time.Now < hideTime)
            return;
        hideTime = 0;
        Owner.SetActive(false);
    }
}

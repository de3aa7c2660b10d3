/*
 * Pauses, resumes and stops sounds that have already been started. Background calls go through
 * ForEachBackground, which skips switched-off or invalid sounds, and panel calls act on curUISound
 * alone.
 */
namespace Ordovan.GameLogic.Manager;

// Members that nothing calls yet.
public sealed partial class SoundManager
{
    public void PauseBGSound() => ForEachBackground(Pause);

    public void ResumeBGSound() => ForEachBackground(Resume);

    /// <summary>Stops the latest sound of a panel immediately.</summary>
    public void StopUIAudio()
    {
        if (m_soundActive)
            Stop(ref curUISound, StopMode.Now);
    }

    public void PauseUIAudio()
    {
        if (m_soundActive && curUISound is { Valid: true } playing)
            Pause(playing);
    }

    public void ResumeUIAudio()
    {
        if (m_soundActive && curUISound is { Valid: true } playing)
            Resume(playing);
    }

    static void Pause(ISoundEvent playing)
    {
        // A sound in any state but Playing is left alone, without a warning.
        if (playing.State == PlayState.Playing)
            Check("Resume setPaused failed", playing.Pause(true));
    }

    static void Resume(ISoundEvent playing) => Check("Resume failed", playing.Pause(false));
}

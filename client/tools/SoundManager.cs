/*
 * Accepts sound settings and play requests; PlayUIAudio leaves a note in Shell.
 */
namespace Ordovan.GameLogic.Manager;

public sealed class SoundManager
{
    public void Init(bool MusicActive, float MusicVolume, bool soundActive, float SoundVolume) { }
    public void PlayUIAudio(string soundId) => Shell.Note("Sound");
    public void Destroy() { }
}

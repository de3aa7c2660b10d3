namespace Ordovan.GameLogic.Manager;

public sealed class SoundManager
{
    public void PlayUIAudio(string soundId) => Shell.Note("Sound");
    public void Destroy() { }
}

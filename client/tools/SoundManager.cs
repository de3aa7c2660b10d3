namespace Ordovan.GameLogic.Manager;

public sealed class SoundManager
{
    public void PlayUIAudio(int soundId) => Shell.Note("Sound");
}

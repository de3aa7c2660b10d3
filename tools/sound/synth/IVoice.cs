namespace SoundTool;

/// <summary>An instrument. It plays single notes without any echo.</summary>
interface IVoice
{
    float[] Play(float hertz, float seconds, float loud, Random random);
}

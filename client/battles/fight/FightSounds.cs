namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The sounds of a battle. Hundreds of blows can happen at the same time, so only a few of them are heard.
/// </summary>
public sealed class FightSounds
{
    const string VolleySound = "Fight_Volley";
    const string MarchSound = "system_button_all_3";
    const string ChargeSound = "system_button_all_1";
    const float VolleySeconds = 0.7f;
    const float MarchSeconds = 2;
    const float MinClashSeconds = 0.12f;
    const float MaxClashSeconds = 0.34f;

    static readonly string[] clashSounds = ["Fight_Clash1", "Fight_Clash2", "Fight_Clash3"];

    float nextClashTime;
    float nextVolleyTime;
    float nextMarchTime;
    float nextChargeTime;

    public void Clash()
    {
        if (Time.Now < nextClashTime)
            return;
        nextClashTime = Time.Now + MinClashSeconds + (MaxClashSeconds - MinClashSeconds) * GameLoop.Random.NextSingle();
        API.Sound.PlayUIAudio(clashSounds[GameLoop.Random.Next(clashSounds.Length)]);
    }

    /// <summary>Plays the sound of a team that starts to march.</summary>
    public void March()
    {
        if (Time.Now < nextMarchTime)
            return;
        nextMarchTime = Time.Now + MarchSeconds;
        API.Sound.PlayUIAudio(MarchSound);
    }

    /// <summary>Plays the sound of a team whose soldiers run at the enemy, each on his own.</summary>
    public void Charge()
    {
        if (Time.Now < nextChargeTime)
            return;
        nextChargeTime = Time.Now + MarchSeconds;
        API.Sound.PlayUIAudio(ChargeSound);
    }

    /// <summary>Plays the sound of a volley, unless the last one was only a moment ago.</summary>
    public void Shoot()
    {
        if (Time.Now < nextVolleyTime)
            return;
        nextVolleyTime = Time.Now + VolleySeconds;
        API.Sound.PlayUIAudio(VolleySound);
    }
}

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>
/// The sounds of a battle. Hundreds of blows can happen at the same time, so only a few of them are heard.
/// </summary>
public sealed class FightSounds
{
    const string Volley = "Fight_Volley";
    const string SetOut = "system_button_all_3";
    const string Attack = "system_button_all_1";
    const float VolleySeconds = 0.7f;
    const float MarchSeconds = 2;
    const float MinClashSeconds = 0.12f;
    const float MaxClashSeconds = 0.34f;

    static readonly string[] clashes = ["Fight_Clash1", "Fight_Clash2", "Fight_Clash3"];

    float nextClash;
    float nextVolley;
    float nextMarch;
    float nextCharge;

    public void Clash()
    {
        if (Time.Now < nextClash)
            return;
        nextClash = Time.Now + MinClashSeconds + (MaxClashSeconds - MinClashSeconds) * GameLoop.Random.NextSingle();
        API.Sound.PlayUIAudio(clashes[GameLoop.Random.Next(clashes.Length)]);
    }

    /// <summary>Plays the sound of a team that starts to march.</summary>
    public void March()
    {
        if (Time.Now < nextMarch)
            return;
        nextMarch = Time.Now + MarchSeconds;
        API.Sound.PlayUIAudio(SetOut);
    }

    /// <summary>Plays the sound of a team whose soldiers run at the enemy, each on his own.</summary>
    public void Charge()
    {
        if (Time.Now < nextCharge)
            return;
        nextCharge = Time.Now + MarchSeconds;
        API.Sound.PlayUIAudio(Attack);
    }

    public void Shoot()
    {
        if (Time.Now < nextVolley)
            return;
        nextVolley = Time.Now + VolleySeconds;
        API.Sound.PlayUIAudio(Volley);
    }
}

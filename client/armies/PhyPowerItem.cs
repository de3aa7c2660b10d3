namespace Ordovan.GameLogic.UI;

/// <summary>A bar that shows a hero's stamina.</summary>
public sealed class PhyPowerItem : Component
{
    [Child(".")]
    Slider SliderPhyPower = null!;

    [Child("SliderText")]
    CText SliderPhyPowerText = null!;

    const int Low = 10;

    public void Init() => Layouts.Bind(this, Owner);

    public void SetData(int stamina, int maxStamina) => Fill(SliderPhyPower, SliderPhyPowerText, stamina, maxStamina);

    /// <summary>Shows the stamina of a hero, or of the weakest hero of an army. Low values are red.</summary>
    public static void Fill(Slider bar, CText text, General hero)
    {
        Fill(bar, text, (int)hero.nStamina, hero.nMaxStamina);
        if (hero.nStamina < Low)
            text.text = API.Text.GetUIString("StaticsFontColorRed2", text.text);
    }

    /// <summary>Shows a value and its maximum in any bar.</summary>
    public static void Fill(Slider bar, CText text, long now, long most)
    {
        bar.Value = now < 1 || most < 1 ? 0 : (float)now / most;
        text.text = $"{Wording.FullAmount(now)}/{Wording.FullAmount(most)}";
    }
}

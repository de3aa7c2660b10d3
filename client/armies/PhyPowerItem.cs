namespace Ordovan.GameLogic.UI;

/// <summary>A bar that shows a hero's stamina.</summary>
public sealed class PhyPowerItem : Component
{
    [Child(".")]
    Slider SliderPhyPower = null!;

    [Child("SliderText")]
    CText SliderPhyPowerText = null!;

    const int LowStamina = 10;

    public void Init() => Layouts.Bind(this, Owner);

    public void SetData(int stamina, int maxStamina) => Fill(SliderPhyPower, SliderPhyPowerText, stamina, maxStamina);

    /// <summary>Shows the stamina of a hero, or of the most tired hero of an army. Low values are red.</summary>
    public static void Fill(Slider bar, CText text, General hero)
    {
        Fill(bar, text, (int)hero.nStamina, hero.nMaxStamina);
        if (hero.nStamina < LowStamina)
            text.text = API.Text.GetUIString("StaticsFontColorRed2", text.text);
    }

    /// <summary>Shows a value and its maximum in any bar.</summary>
    public static void Fill(Slider bar, CText text, long value, long max)
    {
        bar.Value = value < 1 || max < 1 ? 0 : (float)value / max;
        text.text = $"{Wording.FullAmount(value)}/{Wording.FullAmount(max)}";
    }
}

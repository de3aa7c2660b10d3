/*
 * Draws one soldier type's slot in a city row. The constructor binds the child objects and
 * connects the button once; Show then repaints the slot from the reserves it is given, and can run
 * any number of times. While soldiers are in training, a countdown updates the text and the slider
 * between those calls.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The reserves and the training of one soldier type in a city.</summary>
public sealed class SoldierSource
{
    static readonly Color campColor = new(0.47f, 0.73f, 0.4f);
    static readonly Color noCampColor = new(0.82f, 0.82f, 0.82f);

    [Child("Icon")]
    SceneObject icon = null!;

    [Child("NumTxt")]
    CText count = null!;

    [Child("Recruit")]
    SceneObject recruiting = null!;

    [Child("Recruit/Slider")]
    Slider slider = null!;

    [Child("Recruit/Slider/SliderText")]
    CText timer = null!;

    [Child("BtnRecruit")]
    CButton button = null!;

    [Child("BtnRecruit/txtRecruit")]
    CText label = null!;

    [Child("BtnRecruit/imgAdd")]
    CImage add = null!;

    [Child("BtnRecruit/imgAdd")]
    TweenScale pulse = null!;

    public SoldierSource(SceneObject root, Action recruit)
    {
        Layouts.Bind(this, root);
        button.Clicked.Add(recruit);
    }

    /// <param name="canTrain">Whether the city can train soldiers. Outposts can't, and show only the reserves that they
    /// have.</param>
    public void Show(RedifItemData source, bool canTrain)
    {
        count.text = Wording.FullAmount(source.RedifCount);
        icon.SetActive(canTrain || source.RedifCount > 0);
        count.Owner.SetActive(icon.ActiveSelf);
        recruiting.SetActive(canTrain && source.bRedifing);
        // The button also stays visible without a camp; the row's click handler then tells the
        // player what to build.
        button.Owner.SetActive(canTrain && !source.bRedifing);
        // "Recruit" / "No camp"
        label.text = API.Text.GetUIString(source.HasCamp ? "UI_SoliderSource_04" : "UI_SoliderSource_10");
        label.Color = source.HasCamp ? campColor : noCampColor;
        add.Color = label.Color;
        pulse.RunWhile(source.HasCamp);
        // An earlier call may have started a countdown on this text, which would go on writing old
        // values if it weren't ended.
        if (!source.bRedifing)
            Countdown.End(timer);
        else
            Countdown.Start(timer, source.EndRedifTime, onChange: remainingSeconds =>
            {
                timer.text =
                    remainingSeconds > 0
                        // "Ready in {0}"
                        ? API.Text.GetUIString("UI_SoliderSource_05", Countdown.Write(remainingSeconds))
                        : "";
                // Training from 1000 to 1600 with 150 seconds left gives 1 - 150 / 600 = 0.75. The
                // lower limit of 1 prevents a division by zero when both times are equal.
                slider.Value = 1 - remainingSeconds / (float)Math.Max(1, source.EndRedifTime - source.StartRedifTime);
            });
    }
}

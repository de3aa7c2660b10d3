namespace Ordovan.GameLogic.UI;

/// <summary>The controls for an amount: a slider, a text field, and buttons for more and less.</summary>
[Layout("ItemUsePanel", "UseMultie/Amount")]
public sealed class AmountChooser
{
    [Child("BtnMinus")]
    CButton mBtnMinus = null!;

    [Child("BtnAdd")]
    CButton mBtnAdd = null!;

    [Child("Slider")]
    Slider mNumSlider = null!;

    [Child("InputField")]
    CInputField mNumInputField = null!;

    readonly Action? whenChanged;
    object? suggestedFor;
    int? suggested;

    public int Amount
    {
        get => (int)mNumSlider.Value;
        set => mNumSlider.Value = value;
    }

    /// <summary>Connects the controls in a part of a layout.</summary>
    /// <param name="whenChanged">Called when the amount changes.</param>
    public AmountChooser(SceneObject root, Action? whenChanged = null)
    {
        this.whenChanged = whenChanged;
        Layouts.Bind(this, root);
        mNumSlider.WholeNumbers = true;
        mNumSlider.Changed.Add(_ => ShowAmount());
        mNumInputField.Changed.Add(OnTyped);
        mBtnMinus.Clicked.Add(() => mNumSlider.Value -= Step);
        mBtnAdd.Clicked.Add(() => mNumSlider.Value += Step);
    }

    /// <summary>How much a click on one of the buttons adds or subtracts.</summary>
    public int Step { get; set; } = 1;

    /// <summary>Sets the range from 1 to this amount, and selects 1.</summary>
    public void SetMaximum(int most) => SetRange(1, Math.Max(1, most), 1);

    /// <summary>
    /// Suggests an amount. Each new suggestion replaces the last one until the player chooses an amount. That choice
    /// then stays while it is in range and <paramref name="about"/> is the same.
    /// </summary>
    public void Suggest(int least, int most, int amount, object? about = null)
    {
        var isChosen = suggested is not null && Equals(about, suggestedFor) && Amount != suggested;
        suggestedFor = about;
        SetRange(least, most, isChosen ? Amount : amount);
        if (!isChosen)
            suggested = Amount;
    }

    public void SetRange(int least, int most, int amount)
    {
        mNumSlider.Min = least;
        mNumSlider.Max = most;
        mNumSlider.Value = amount;
        ShowAmount();
    }

    /// <summary>Changes the maximum, and keeps the chosen amount if it is still in range.</summary>
    public void ChangeMaximum(int most)
    {
        mNumSlider.Max = Math.Max(1, most);
        ShowAmount();
    }

    /// <summary>
    /// Applies typed text. An empty field means the maximum, or 0 if that can be chosen. The field then stays
    /// focused, so that the next digits replace the number.
    /// </summary>
    void OnTyped(string text)
    {
        mNumSlider.Value =
            text.Length > 0 ? Tolerant.Int(text)
            : mNumSlider.Min > 0 ? mNumSlider.Max
            : 0;
        ShowAmount();
        if (text.Length == 0)
            mNumInputField.Focus();
    }

    void ShowAmount()
    {
        var text = Amount.ToString();
        if (mNumInputField.Text != text)
            mNumInputField.Text = text;
        whenChanged?.Invoke();
    }
}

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

    readonly Action? onChange;
    object? suggestionSubject;
    int? suggestedAmount;

    public int Amount
    {
        get => (int)mNumSlider.Value;
        set => mNumSlider.Value = value;
    }

    /// <summary>Connects the controls in a part of a layout.</summary>
    /// <param name="onChange">Called whenever the amount may have changed.</param>
    public AmountChooser(SceneObject root, Action? onChange = null)
    {
        this.onChange = onChange;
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
    public void SetMaximum(int max) => SetRange(1, Math.Max(1, max), 1);

    /// <summary>
    /// Suggests an amount. Each new suggestion replaces the last one until the player chooses another amount. That
    /// choice is then kept, but limited to the range, as long as <paramref name="subject"/> is the same.
    /// </summary>
    public void Suggest(int min, int max, int amount, object? subject = null)
    {
        var isChosen = suggestedAmount is not null && Equals(subject, suggestionSubject) && Amount != suggestedAmount;
        suggestionSubject = subject;
        SetRange(min, max, isChosen ? Amount : amount);
        if (!isChosen)
            suggestedAmount = Amount;
    }

    public void SetRange(int min, int max, int amount)
    {
        mNumSlider.Min = min;
        mNumSlider.Max = max;
        mNumSlider.Value = amount;
        ShowAmount();
    }

    /// <summary>Changes the maximum, and keeps the chosen amount if it is still in range.</summary>
    public void ChangeMaximum(int max)
    {
        mNumSlider.Max = Math.Max(1, max);
        ShowAmount();
    }

    /// <summary>
    /// Applies typed text. An empty field means the maximum, or 0 if that can be chosen. The field then stays
    /// focused, so that the next digits replace the number.
    /// </summary>
    void OnTyped(string text)
    {
        if (text.Length > 0)
            mNumSlider.Value = Tolerant.Int(text);
        else
            mNumSlider.Value = mNumSlider.Min > 0 ? mNumSlider.Max : 0;
        ShowAmount();
        if (text.Length == 0)
            mNumInputField.Focus();
    }

    void ShowAmount()
    {
        var text = Amount.ToString();
        if (mNumInputField.Text != text)
            mNumInputField.Text = text;
        onChange?.Invoke();
    }
}

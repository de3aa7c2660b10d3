namespace Ordovan.GameLogic.UI;

/// <summary>How many: a slider, a number to type, and two buttons for one more or less.</summary>
[Layout("ItemUsePanel", "UseMultie/Amount")]
public sealed class AmountChooser
{
    [Child("BtnMinus")] CButton mBtnMinus = null!;
    [Child("BtnAdd")] CButton mBtnAdd = null!;
    [Child("Slider")] Slider mNumSlider = null!;
    [Child("InputField")] CInputField mNumInputField = null!;

    readonly Action? changed;
    object? subject;
    int? offered;

    public int Amount { get => (int)mNumSlider.Value; set => mNumSlider.Value = value; }

    /// <param name="changed">Another number stands there.</param>
    public AmountChooser(SceneObject root, Action? changed = null)
    {
        this.changed = changed;
        Layouts.Bind(this, root);
        mNumSlider.Whole = true;
        mNumSlider.Changed.Add(_ => ShowAmount());
        mNumInputField.Changed.Add(OnTyped);
        mBtnMinus.Clicked.Add(() => mNumSlider.Value -= Step);
        mBtnAdd.Clicked.Add(() => mNumSlider.Value += Step);
    }

    /// <summary>What one press of a button adds or takes away.</summary>
    public int Step { get; set; } = 1;

    /// <summary>From 1 to this; it begins with 1.</summary>
    public void SetMost(int most) => SetRange(1, Math.Max(1, most), 1);

    /// <summary>
    /// Offers an amount to begin with. It goes along with each offer until the player chooses one himself: his own stays, as long as it
    /// can, and while this is about the same thing.
    /// </summary>
    public void Offer(int least, int most, int amount, object? about = null)
    {
        var chosen = offered is not null && Equals(about, subject) && Amount != offered;
        subject = about;
        SetRange(least, most, chosen ? Amount : amount);
        if (!chosen) offered = Amount;
    }

    public void SetRange(int least, int most, int amount)
    {
        (mNumSlider.Min, mNumSlider.Max, mNumSlider.Value) = (least, most, amount);
        ShowAmount();
    }

    /// <summary>The choice stays as long as it can.</summary>
    public void ChangeMost(int most)
    {
        mNumSlider.Max = Math.Max(1, most);
        ShowAmount();
    }

    /// <summary>
    /// An emptied field asks for all, or for nothing where that can be chosen too. Whoever goes on typing wants another number: it takes the
    /// place of that one.
    /// </summary>
    void OnTyped(string text)
    {
        mNumSlider.Value = text.Length > 0 ? Tolerant.Int(text) : mNumSlider.Min > 0 ? mNumSlider.Max : 0;
        ShowAmount();
        if (text.Length == 0) mNumInputField.Focus();
    }

    void ShowAmount()
    {
        var text = Amount.ToString();
        if (mNumInputField.Text != text) mNumInputField.Text = text;
        changed?.Invoke();
    }
}

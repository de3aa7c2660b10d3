namespace Ordovan.GameLogic.UI;

/// <summary>
/// A row for choosing the amount of one kind of goods. The grey part of the slider shows how much doesn't fit.
/// </summary>
[Layout("AllianceTransportPanel", "Res/1")]
public sealed class TransportItem
{
    [Child("InputField")]
    CInputField mInput = null!;

    [Child("SliderTroops")]
    Slider mSlider = null!;

    [Child("Most")]
    CText mMost = null!;

    [Child("SliderTroops/Forbid")]
    Slider mForbidSlider = null!;

    readonly SceneObject root;
    readonly Action changed;
    long range;
    long own;

    /// <param name="changed">Called when the amount changes.</param>
    public TransportItem(SceneObject root, int kind, Action changed)
    {
        this.root = root;
        this.changed = changed;
        nType = kind;
        Layouts.Bind(this, root);
        mSlider.WholeNumbers = true;
        (mForbidSlider.From, mForbidSlider.Interactable) = (Side.Right, false);
        mSlider.Changed.Add(_ => Choose((long)mSlider.Value));
        mInput.Changed.Add(text => Choose(Tolerant.Long(text)));
    }

    public int nType { get; }
    public long lChooseValue { get; private set; }

    /// <summary>How much of the army's capacity the chosen amount takes up.</summary>
    public long Room => lChooseValue * Weight;

    int Weight => Recruits.WeightOf(nType);
    long Most => Math.Max(0, Math.Min(own, range - barred));
    long barred;

    public void Show(bool on) => root.SetActive(on);

    /// <param name="capacity">The capacity of the whole army.</param>
    /// <param name="held">The available amount.</param>
    /// <param name="space">The free room at the target.</param>
    public void SetLimits(long capacity, long held, long space)
    {
        (range, own) = (capacity / Weight, Math.Min(held, space));
        mMost.text =
            held > 0 && space == 0
                ? API.Text.GetUIString("UITransport_Full")
                : API.Text.GetUIString("UITransport_Most", Wording.Amount(own));
        mSlider.Max = mForbidSlider.Max = Math.Max(1, range);
        Choose(lChooseValue);
    }

    /// <summary>Greys out the part of the slider that doesn't fit into the army's remaining capacity.</summary>
    public void SetForbidSilderValue(long remaining)
    {
        barred = Math.Max(0, range - lChooseValue - remaining / Weight);
        var forbidden = range - Most;
        mForbidSlider.Value = forbidden;
        mForbidSlider.Owner.SetActive(forbidden > 0);
    }

    void Choose(long amount)
    {
        var chosen = Math.Clamp(amount, 0, Most);
        var text = chosen.ToString();
        var same = chosen == lChooseValue;
        lChooseValue = chosen;
        if ((long)mSlider.Value != chosen)
            mSlider.Value = chosen;
        if (mInput.Text != text)
            mInput.Text = text;
        if (!same)
            changed();
    }
}

namespace Ordovan.GameLogic.UI;

/// <summary>How much of one kind of goods an army takes along. The grey part of the slider is out of reach.</summary>
[Layout("AllianceTransportPanel", "Res/1")]
public sealed class TransportItem
{
    [Child("InputField")] CInputField mInput = null!;
    [Child("SliderTroops")] Slider mSlider = null!;
    [Child("Most")] CText mMost = null!;
    [Child("SliderTroops/Forbid")] Slider mForbidSlider = null!;

    readonly SceneObject root;
    readonly Action changed;
    long range, own;

    /// <param name="changed">Another number stands there.</param>
    public TransportItem(SceneObject root, int kind, Action changed)
    {
        (this.root, this.changed, nType) = (root, changed, kind);
        Layouts.Bind(this, root);
        mSlider.Whole = true;
        (mForbidSlider.From, mForbidSlider.Interactable) = (Side.Right, false);
        mSlider.Changed.Add(_ => Choose((long)mSlider.Value));
        mInput.Changed.Add(text => Choose(Tolerant.Long(text)));
    }

    public int nType { get; }
    public long lChooseValue { get; private set; }
    /// <summary>Of the army's load.</summary>
    public long Room => lChooseValue * Weight;
    int Weight => Recruits.WeightOf(nType);
    long Most => Math.Max(0, Math.Min(own, range - barred));
    long barred;

    public void Show(bool on) => root.SetActive(on);

    /// <param name="capacity">Of the whole army.</param>
    /// <param name="held">What there is.</param>
    /// <param name="space">What the target takes.</param>
    public void SetLimits(long capacity, long held, long space)
    {
        (range, own) = (capacity / Weight, Math.Min(held, space));
        mMost.text = held > 0 && space == 0 ? API.Text.GetUIString("UITransport_Full") : API.Text.GetUIString("UITransport_Most", Wording.Amount(own));
        mSlider.Max = mForbidSlider.Max = Math.Max(1, range);
        Choose(lChooseValue);
    }

    /// <summary>What the others leave of the army's load.</summary>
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
        if ((long)mSlider.Value != chosen) mSlider.Value = chosen;
        if (mInput.Text != text) mInput.Text = text;
        if (!same) changed();
    }
}

namespace Ordovan.GameLogic.UI;

/// <summary>
/// A row for choosing the amount of one kind of goods. The grey part of the slider shows how much can't be chosen.
/// </summary>
[Layout("AllianceTransportPanel", "Res/1")]
public sealed class TransportItem
{
    [Child("InputField")]
    CInputField mInput = null!;

    [Child("SliderTroops")]
    Slider mSlider = null!;

    [Child("Most")]
    CText mMaxText = null!;

    [Child("SliderTroops/Forbid")]
    Slider mForbidSlider = null!;

    readonly SceneObject root;
    readonly Action changed;
    long maxByCapacity;
    long maxByGoods;

    /// <param name="changed">Called when the amount changes.</param>
    public TransportItem(SceneObject root, int kind, Action changed)
    {
        this.root = root;
        this.changed = changed;
        nType = kind;
        Layouts.Bind(this, root);
        mSlider.WholeNumbers = true;
        mForbidSlider.From = Side.Right;
        mForbidSlider.Interactable = false;
        mSlider.Changed.Add(_ => Choose((long)mSlider.Value));
        mInput.Changed.Add(text => Choose(Tolerant.Long(text)));
    }

    /// <summary>The kind of goods.</summary>
    public int nType { get; }

    /// <summary>The amount that the player has chosen.</summary>
    public long lChooseValue { get; private set; }

    /// <summary>How much of the army's capacity the chosen amount takes up.</summary>
    public long UsedCapacity => lChooseValue * Weight;

    int Weight => Goods.WeightOf(nType);
    long MaxAmount => Math.Max(0, Math.Min(maxByGoods, maxByCapacity - blockedByOthers));
    long blockedByOthers;

    public void Show(bool isVisible) => root.SetActive(isVisible);

    /// <param name="capacity">The capacity of the whole army.</param>
    /// <param name="available">The available amount.</param>
    /// <param name="space">The free room at the target.</param>
    public void SetLimits(long capacity, long available, long space)
    {
        maxByCapacity = capacity / Weight;
        maxByGoods = Math.Min(available, space);
        mMaxText.text =
            available > 0 && space == 0
                ? API.Text.GetUIString("UITransport_Full")
                : API.Text.GetUIString("UITransport_Most", Wording.Amount(maxByGoods));
        mSlider.Max = Math.Max(1, maxByCapacity);
        mForbidSlider.Max = mSlider.Max;
        Choose(lChooseValue);
    }

    /// <summary>Greys out the part of the slider that can't be chosen, given the army's remaining capacity.</summary>
    public void SetForbidSilderValue(long remaining)
    {
        blockedByOthers = Math.Max(0, maxByCapacity - lChooseValue - remaining / Weight);
        var forbidden = maxByCapacity - MaxAmount;
        mForbidSlider.Value = forbidden;
        mForbidSlider.Owner.SetActive(forbidden > 0);
    }

    void Choose(long amount)
    {
        var newAmount = Math.Clamp(amount, 0, MaxAmount);
        var text = newAmount.ToString();
        var isUnchanged = newAmount == lChooseValue;
        lChooseValue = newAmount;
        if ((long)mSlider.Value != newAmount)
            mSlider.Value = newAmount;
        if (mInput.Text != text)
            mInput.Text = text;
        if (!isUnchanged)
            changed();
    }
}

namespace Ordovan.GameLogic.UI;

/// <summary>A kind of treasure hunt, with its price and a button to start it.</summary>
[Layout("TreasurePanelScrollCell")]
public sealed class TreasurePanelScrollCell : ScrollCellBase
{
    [Child("Name/Text")]
    CText mName = null!;

    [Child("Range")]
    CText mRange = null!;

    [Child("Cost")]
    CText mCost = null!;

    [Child("Desc")]
    CText mDesc = null!;

    [Child("BtnFun")]
    CButton mBtnFun = null!;

    public override void Init()
    {
        base.Init();
        mBtnFun.Clicked.Add(() =>
        {
            if (m_data is not TreasurePanelScrollCellData hunt)
                return;
            if (hunt.ObstacleKey is { } obstacleKey)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(obstacleKey));
            else
                Raise(TreasurePanel.Hunt, hunt);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not TreasurePanelScrollCellData hunt)
            return;
        mName.text = API.Text.GetUIString(hunt.Name);
        var (minLevel, maxLevel) = hunt.Finds.Length > 0 ? (hunt.Finds.Min(), hunt.Finds.Max()) : default;
        mRange.text = API.Text.GetUIString(
            hunt.Range,
            hunt.Finds.Length,
            minLevel == maxLevel ? $"{minLevel}" : $"{minLevel}–{maxLevel}"
        );
        mCost.text = API.Text.GetUIString("TreasurePanel010", hunt.Cost); // "{0} orders"
        mDesc.text = API.Text.GetUIString(hunt.Desc);
        mBtnFun.Owner.SetActive(hunt.Unlock);
        mDesc.Owner.SetActive(!hunt.Unlock);
        // After a hunt the same button means another one at the same price, so a double-click must not pay twice.
        mBtnFun.Meaning = (hunt.ID, hunt.Done);
        mBtnFun.LooksDisabled = hunt.ObstacleKey is not null;
    }
}

/// <summary>A kind of treasure hunt in the list.</summary>
public sealed partial class TreasurePanelScrollCellData
{
    public int ID;

    /// <summary>The price in the currency "alliance orders", which the alliance pays.</summary>
    public int Cost;

    /// <summary>How many treasure hunts the alliance has had today.</summary>
    public int Done;

    public string Name = "";
    public string Range = "";
    public string Desc = "";

    /// <summary>The levels of the treasures that each member gets, one for each treasure.</summary>
    public int[] Finds = [];

    /// <summary>Whether the alliance has enough famous cities for this hunt.</summary>
    public bool Unlock;

    /// <summary>The text key of the reason why this hunt can't begin now, or null if it can.</summary>
    public string? ObstacleKey;
}

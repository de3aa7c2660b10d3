namespace Ordovan.GameLogic.UI;

/// <summary>A kind of treasure search, with its price and a button to start it.</summary>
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
            if (m_data is not TreasurePanelScrollCellData search)
                return;
            if (GetObstacleKey(search.mTreasureType) is { } obstacleKey)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(obstacleKey));
            else
                Raise(TreasurePanel.Hunt, search);
        });
    }

    static string? GetObstacleKey(TreasureType state) =>
        state switch
        {
            TreasureType.None => null,
            TreasureType.Type2 => "UIAlliance_NoRight",
            TreasureType.Type3 => "war_insufficient_amount",
            _ => "TreasurePanel_Enough",
        };

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not TreasurePanelScrollCellData search)
            return;
        mName.text = API.Text.GetUIString(search.Name);
        var (minLevel, maxLevel) = search.Finds.Length > 0 ? (search.Finds.Min(), search.Finds.Max()) : default;
        mRange.text = API.Text.GetUIString(
            search.Range,
            search.Finds.Length,
            minLevel == maxLevel ? $"{minLevel}" : $"{minLevel}–{maxLevel}"
        );
        mCost.text = API.Text.GetUIString("TreasurePanel010", search.Cost); // "{0} orders"
        mDesc.text = API.Text.GetUIString(search.Desc);
        mBtnFun.Owner.SetActive(search.Unlock);
        mDesc.Owner.SetActive(!search.Unlock);
        // After a search the same button means another one at the same price, so a double-click must not pay twice.
        mBtnFun.Meaning = (search.ID, search.Done);
        mBtnFun.LooksDisabled = search.mTreasureType != TreasureType.None;
    }
}

/// <summary>A kind of treasure search in the list.</summary>
public sealed class TreasurePanelScrollCellData
{
    public int ID;

    /// <summary>The price in the currency "alliance orders", which the alliance pays.</summary>
    public int Cost;

    /// <summary>How many searches the alliance has made today.</summary>
    public int Done;

    public string Name = "";
    public string Range = "";
    public string Desc = "";

    /// <summary>The levels of the treasures that each member gets, one for each treasure.</summary>
    public int[] Finds = [];

    /// <summary>Whether the alliance has enough famous cities for this search.</summary>
    public bool Unlock;
    public TreasureType mTreasureType;
}

/// <summary>Whether a search can begin, or the reason why not.</summary>
public enum TreasureType
{
    /// <summary>The search can begin.</summary>
    None,

    /// <summary>The player's office doesn't allow them to start a search.</summary>
    Type2,

    /// <summary>The alliance has too few alliance orders to pay for the search.</summary>
    Type3,

    /// <summary>The alliance has searched as often as it can today or this week.</summary>
    Type4,
}

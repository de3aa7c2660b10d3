/*
 * Sorts buffs into three scroll lists and shows each with its source and description. InitListData
 * looks the ids up in the table and stores the results in buffs; ShowGrid then passes them to the
 * lists, whose rows are PlayerBuffCell objects. The data may arrive before or after the panel is
 * shown: InitListData draws only if it is shown already, and OnShow draws whatever is stored by
 * then.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Three lists of buffs: for battle, for the economy, and others.</summary>
[Layout("PlayerBuffPanel")]
public sealed class PlayerBuffPanel : IPanel
{
    [Child("Bg/Title")]
    CText mlbTitle = null!;

    [Child("Bg/CloseBtn")]
    CButton mbtnClose = null!;

    [Child("node{0}/Scroll", From = 1, To = 3)]
    LoopVerticalScrollRect[] lists = null!;

    [Child("node{0}/None", From = 1, To = 3)]
    CText[] nones = null!;

    /// <summary>The buffs by kind: battle, economy, others.</summary>
    readonly List<BufferInfo>[] buffs =
    [
        [],
        [],
        [],
    ];

    public void InitListData(List<string> buffIds, BufferSerializer table)
    {
        foreach (var kind in buffs)
            kind.Clear();
        foreach (var id in buffIds)
        {
            if (table.GetBufferInfo(id) is not { } buff)
                continue;
            // Types start at 1 and indexes at 0, so Economy, which is 2, goes into buffs[1] and
            // appears under node2. A type outside 1 to 3 is logged and left out.
            if (buff.BuffType is >= (int)PlayerInfoHelper.BuffType.Fight and <= (int)PlayerInfoHelper.BuffType.Assist)
                buffs[buff.BuffType - 1].Add(buff);
            else
                LogHelper.LogError("type is null! InitListData()");
        }
        if (IsShow())
            ShowGrid();
    }

    public void ShowTitleInfo(string key) => mlbTitle.text = API.Text.GetUIString(key);

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        foreach (var list in lists)
            list.SetCellClass<PlayerBuffCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowGrid();
    }

    public void ShowGrid()
    {
        for (var kind = 0; kind < lists.Length; kind++)
        {
            nones[kind].Owner.SetActive(buffs[kind].Count == 0);
            // The list gets a copy, because InitListData later clears and refills these same
            // lists.
            lists[kind].Fill(buffs[kind].ToList());
        }
    }
}

/// <summary>A buff in one of the lists, with its source.</summary>
[Layout("PlayerBuffCell")]
public sealed class PlayerBuffCell : ScrollCellBase
{
    [Child("sourceName")]
    CText mlbSourceName = null!;

    [Child("buffName")]
    CText mlbBuffName = null!;

    [Child("buffDetail")]
    CText mlbBuffDes = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BufferInfo buff)
            return;
        mlbSourceName.text = API.Text.GetUIString(buff.BuffSourceTypeName);
        mlbBuffName.text = API.Text.GetBuffString(buff.Name);
        mlbBuffDes.text = API.Text.GetBuffString(buff.BuffDes);
    }
}

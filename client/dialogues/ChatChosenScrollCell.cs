using CDialogNodeState = Ordovan.GameLogic.CDialogNode.CDialogNodeState;

namespace Ordovan.GameLogic.UI;

/// <summary>An answer that the player can choose.</summary>
/// <param name="Content">A text key, or the text itself.</param>
/// <param name="Index">The id of the row with which the conversation continues or, in an affair, the id of the
/// answer.</param>
/// <param name="rectTransSize">The size of the answer, or zero for that of the layout.</param>
public sealed record ChatChosenScrollCellData(
    string Content,
    int Index,
    Vector2 rectTransSize,
    CDialogNodeState State = CDialogNodeState.None
);

/// <summary>An answer in the list below a dialogue.</summary>
[Layout("ChatChosenScrollCell")]
public sealed class ChatChosenScrollCell : ScrollCellBase
{
    /// <summary>The event for a click on an answer. It carries the answer.</summary>
    public const int ON_CLICK_ITEM = 1277;

    [Child("CText")]
    CText mTxt = null!;

    [Child("Button")]
    CButton mBtn = null!;

    public override void Init()
    {
        base.Init();
        mBtn.Clicked.Add(() =>
        {
            if (m_data is ChatChosenScrollCellData answer)
                Raise(ON_CLICK_ITEM, answer);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ChatChosenScrollCellData answer)
            return;
        mTxt.text = API.Text.GetStringPlus(answer.Content);
        if (answer.rectTransSize != Vector2.Zero)
            ResetItemSize(answer.rectTransSize);
        mBtn.Interactable = answer.State is not (CDialogNodeState.Stop or CDialogNodeState.Wait);
    }
}

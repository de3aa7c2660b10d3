namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DCDialogSer
{
    public DCDialogInfo? GetByBG(string bg) => mArrays.First(bg, static (row, key) => row.BG == key);

    public DCDialogInfo? GetByPanel(string panel) => mArrays.First(panel, static (row, key) => row.OpenPanel == key);

    /// <summary>
    /// Returns the step to which this list of buttons belongs. An equal list isn't enough, it must be the same object.
    /// </summary>
    public DCDialogInfo? GetByPanelBtnID(List<SI_ItemInfo> buttons) =>
        mArrays.First(buttons, static (row, key) => ReferenceEquals(row.PanelBtnID, key));
}

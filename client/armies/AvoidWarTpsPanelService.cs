namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for the confirmation before a truce. The arguments are the text key of the title, the text, and 2 to
/// show the button for all cities; then follow, for OK, for all cities and for Cancel, a callback and its arguments.
/// The callbacks' arguments are destroyed with the dialog.
/// </summary>
public sealed class AvoidWarTpsPanelService : WindowService<AvoidWarTpsPanel>
{
    public delegate void MsgOkCallBack(VarStore? args);

    const int FirstAnswer = 3;
    static readonly int[] answers = [AvoidWarTpsPanel.ONSURE, AvoidWarTpsPanel.ALLSURE, AvoidWarTpsPanel.ONCANCEL];

    readonly (MsgOkCallBack? Call, VarStore? Values)[] given = new (MsgOkCallBack?, VarStore?)[answers.Length];

    protected override AvoidWarTpsPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigher<AvoidWarTpsPanel>(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        for (var i = 0; i < given.Length; i++)
        {
            var at = FirstAnswer + 2 * i;
            given[i] = (varStore?.GetDelegate(at) as MsgOkCallBack, varStore?.GetObject(at + 1) as VarStore);
            if (given[i].Values is { } values)
                AtEnd(values.Destroy);
        }
    }

    protected override void OnPanel(AvoidWarTpsPanel panel)
    {
        for (var i = 0; i < answers.Length; i++)
        {
            var (call, values) = given[i];
            panel.On(answers[i], () =>
            {
                call?.Invoke(values);
                Dismiss();
            });
        }
    }
}

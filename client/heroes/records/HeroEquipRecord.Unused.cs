namespace Ordovan.GameLogic.Net;

public sealed partial class HeroEquipRecord
{
    /// <summary>Notifies the classic page of a hero, which isn't in use.</summary>
    protected override void OnRecordChange(RecordMode mode, HeroEquipRecordInfo? item, int row) =>
        API.UIService.Running<HeroCardInfoPanelService>()?.EquipDataChange(mode, ItemIndex, item);
}

/*
 * Shows the four research speed bonuses of the player's role and redraws them whenever one of them
 * changes. The service follows one role property per bonus, and a change makes the shown panel
 * rebuild its whole list from API.Role instead of updating a single row. The panel also fills the
 * list in OnShow, so it doesn't depend on a change arriving first.
 */
namespace Ordovan.GameLogic.Service
{
    public sealed class TechnologyPanelService : WindowService<TechnologyPanel>
    {
        /// <summary>
        /// These have to cover the values that ShowSpeeds reads. A bonus whose property is missing
        /// here would stay outdated in an open window.
        /// </summary>
        static readonly string[] speeds =
        [
            RolePropertyManager.STALLSPEEDADD, RolePropertyManager.STPRODUCESPEEDADD,
            RolePropertyManager.STMILITARYSPEEDADD, RolePropertyManager.STINTERIORSPEEDADD,
        ];

        protected override void OnStart(VarStore? varStore)
        {
            foreach (var speed in speeds) Follow(speed, () => Shown?.ShowSpeeds());
        }
    }
}

namespace Ordovan.GameLogic.UI
{
    /// <summary>How much faster the player's research goes, by its branches.</summary>
    [Layout("TechnologyPanel")]
    public sealed class TechnologyPanel() : FFBasePanel("TechnologyPanel")
    {
        [Child("Close")] CButton mClose = null!;
        [Child("LeftPart/Invest/InvestScrollRect")] LoopVerticalScrollRect mInvestScrollRect = null!;

        public override void OnStart()
        {
            base.OnStart();
            mClose.Clicked.Add(Close);
            mInvestScrollRect.SetCellClass<SpeedIncCell>();
        }

        public override void OnShow(VarStore? varStore)
        {
            base.OnShow(varStore);
            ShowSpeeds();
        }

        public void ShowSpeeds()
        {
            var role = API.Role;
            mInvestScrollRect.SetObjectsToFill((SpeedInc[])
            [
                new("UITechnologyPanel001", role.STAllSpeedAdd),
                new("UITechnologyPanel002", role.STProduceSpeedAdd),
                new("UITechnologyPanel003", role.STMilitarySpeedAdd),
                new("UITechnologyPanel004", role.STInteriorSpeedAdd),
            ]);
            mInvestScrollRect.RefillCells();
        }

        public override void OnDestroy()
        {
            mInvestScrollRect.ClearCells(true);
            base.OnDestroy();
        }
    }
}

namespace Ordovan.GameLogic.UI;

// Other names for the numbers of soldiers.
public sealed partial record BattleResultItemCellData
{
    public int CurExp => SoldiersLeft;
    public int MaxExp => SoldiersBefore;
}

public sealed partial class BattleResultItemCell
{
    Slider ExpSlider => soldiersBar;
}

using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
namespace Bench;

/// <summary>The client's helpers and managers over the packed content, without a window.</summary>
static class GameContent
{
    public static void Open()
    {
        GameLoop.Boot(new());
        Assets.Use(new FolderSource(Data.Folder));
        ResourceDefine.InitAllPath();
        Helper.Create();
        API.Create();
        Step();
    }

    public static void Step() => GameLoop.Step(1 / 60f);
}

using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
namespace Bench;

/// <summary>The client's helpers and managers over the packed content, without a window.</summary>
static class GameContent
{
    public static void Open()
    {
        GameLoop.Boot(new());
        Assets.Use(new FolderSource("artifacts/data"));
        Helper.Create();
        API.Create();
    }

    public static void Step() => GameLoop.Step(1 / 60f);
}

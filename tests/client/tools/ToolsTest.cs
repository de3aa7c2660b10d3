using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using TestKit;

namespace ClientTests.Tools;

/// <summary>
/// Base class of tests of the shared tools. Creates the managers and loads the game's tables and texts.
/// </summary>
public abstract class ToolsTest : GameTest
{
    protected ToolsTest()
    {
        Assets.AddSource(new FolderSource(GameData.Folder));
        Helper.Create();
        Helper.Load();
        API.Create();
        ResourceDefine.InitAllPath();
    }
}

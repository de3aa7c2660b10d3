using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Manager;
using Ordovan.Launch;
using TestKit;
using Xunit;

namespace ClientTests.Tools;

public sealed class TextManagerTests : GameTest
{
    public TextManagerTests()
    {
        Assets.Use(new FolderSource(GameData.Folder));
        Helper.Create();
        API.Create();
    }

    [Theory]
    [InlineData(Language.LanguageType.Germany, "Abbrechen")]
    [InlineData(Language.LanguageType.Portugal, "Cancelar")]
    [InlineData(Language.LanguageType.Korea, "Cancel")]
    public void TextsComeInTheLanguageOfTheClientOrInEnglish(Language.LanguageType language, string cancel)
    {
        Language.LanguageVersion = language;
        ResourceDefine.InitAllPath();
        var done = false;
        var loader = new ConfigLoader();
        API.Text.Init(loader);
        loader.StartLoader(() => done = true);
        Assert.True(StepsUntil(() => done));
        Assert.Equal(cancel, API.Text.GetUIString("UICancel"));
        Assert.Equal("NoSuchKey", API.Text.GetUIString("NoSuchKey"));
    }
}

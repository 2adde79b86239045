using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Text;
using System.Threading.Tasks;
using DravGame;
using Engine.Running;
using Engine.Scenes;
using Pellmar;
using Xunit;
using WebRequest = Engine.Platform.WebRequest;

namespace Game.Tests.Core.Util;

public sealed class HttpTests : IDisposable
{
    readonly HttpListener server = new();
    readonly string url;
    readonly string file = Path.GetTempFileName();

    public HttpTests()
    {
        url = $"http://localhost:{FreePort.Find()}/";
        server.Prefixes.Add(url);
        server.Start();
    }

    public void Dispose()
    {
        server.Close();
        File.Delete(file);
    }

    [Fact]
    public async Task AFileIsSentAsAFormOfOnePart()
    {
        File.WriteAllText(file, "frames");
        Task<string> request = Answer(200, "thanks");
        Assert.True(ZolvUtils.HttpUploadFile(url, file, "a\"\r\nb", "application/octet-stream"));

        string[] lines = (await request).Split("\r\n");
        string boundary = lines[1];
        Assert.Matches("^-{29}[0-9a-f]+$", boundary);
        Assert.Equal(["", boundary, $"Content-Disposition: form-data; name=\"a%22%0D%0Ab\"; filename=\"{file}\"",
            "Content-Type: application/octet-stream", "", "frames", boundary + "--", ""], lines);
    }

    [Fact]
    public async Task AnUploadThatTheServerRefusesFails()
    {
        using var log = new LogLines();
        Task<string> request = Answer(500, "");
        Assert.False(ZolvUtils.HttpUploadFile(url, file, "file", "text/plain"));
        await request;
        Assert.StartsWith("Error uploading file", log[^1]);
    }

    [Theory]
    [InlineData("utf-8", null)]
    [InlineData("utf-8", "utf8")]
    [InlineData("gb2312", "GB2312")]
    [InlineData("utf-8", "a-new-one")]
    public async Task TextIsReadInAnyCharacterSet(string encoding, string? charset)
    {
        Assert.Null(new HttpUtil().HttpGet("nowhere"));
        Task<string> request = Answer(200, "版本", encoding, charset);
        Assert.Equal("版本", new HttpUtil().HttpGet(url));
        await request;
    }

    /// <summary>The server sends at most half a gigabyte, so that the test ends even if the client never gives up.</summary>
    [Fact]
    public async Task AnAnswerWithoutEndIsGivenUp()
    {
        using var run = Headless.Start();
        Task<HttpListenerContext> call = server.GetContextAsync();
        var request = new WebRequest(url);
        using Stream answer = (await call).Response.OutputStream;
        var part = new byte[1 << 22];
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            for (int i = 0; i < 128; i++) await answer.WriteAsync(part);
        });
        for (int i = 0; i < 3000 && !request.Done; i++)
        {
            await Task.Delay(10);
            run.Frames();
        }
        Assert.Equal("The answer is too large", request.Error);
    }

    [Fact]
    public void ASilentServerIsAskedAgainAndThenGivenUp()
    {
        using var run = Headless.Start();
        var answers = new List<WebRequest?>();
        new SceneObject("Host").Placement.Run(ZolvUtils.StartWebRequest(url, null, 4, 2, answers.Add));
        run.Frames(19, 0.5f);
        Assert.Empty(answers);
        run.Frames(5, 0.5f);

        Assert.Equal([null], answers);
        Assert.Equal(Enumerable.Range(1, 4).Select(n => $"Information: RequestServerList try count:{n}  url:{url}"), run.Log);
    }

    [Fact]
    public async Task AFormIsPostedAndAnErrorIsAnAnswer()
    {
        using var run = Headless.Start();
        var answers = new List<WebRequest?>();
        Task<string> request = Answer(500, "");
        var form = new Dictionary<string, string> { ["name"] = "Ann & Bo", ["id"] = "7" };
        new SceneObject("Host").Placement.Run(ZolvUtils.StartWebRequest(url, form, 4, 100, answers.Add));

        Assert.Equal("name=Ann+%26+Bo&id=7", await request);
        for (int i = 0; i < 3000 && answers.Count == 0; i++)
        {
            await Task.Delay(10);
            run.Frames();
        }
        Assert.Contains("500", Assert.Single(answers)!.Error);
    }

    [Fact]
    public void ALocalFileIsReadByTheNextFrame()
    {
        using var run = Headless.Start();
        File.WriteAllText(file, "{}");
        WebRequest good = new(UriUtil.GetUrlFromLocalPath(file)), bad = new("no address");
        Assert.False(good.Done);
        run.Frames();
        Assert.Equal(("{}", null), (good.Text, good.Error));
        Assert.NotNull(bad.Error);
    }

    [Theory]
    [InlineData("C:/data/x.txt", "C:/data/x.txt")]
    [InlineData("/sdcard/x.txt", "file:///sdcard/x.txt")]
    [InlineData("data/x.txt", "file:///data/x.txt")]
    public void PathsBecomeAddresses(string path, string address) => Assert.Equal(address, UriUtil.GetUrlFromLocalPath(path));

    async Task<string> Answer(int status, string text, string encoding = "utf-8", string? charset = null)
    {
        HttpListenerContext call = await server.GetContextAsync();
        string body = await new StreamReader(call.Request.InputStream).ReadToEndAsync();
        call.Response.StatusCode = status;
        if (charset is not null) call.Response.ContentType = "text/plain; charset=" + charset;
        call.Response.Close(Encoding.GetEncoding(encoding).GetBytes(text), false);
        return body;
    }
}

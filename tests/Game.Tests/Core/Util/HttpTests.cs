using System;
using System.IO;
using System.Net;
using System.Text;
using System.Threading.Tasks;
using DravGame;
using Pellmar;
using Xunit;

namespace Game.Tests.Core.Util;

public sealed class HttpTests : IDisposable
{
    readonly HttpListener server = new();
    readonly string url;
    readonly string file = Path.GetTempFileName();

    public HttpTests()
    {
        var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        free.Start();
        url = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}/";
        free.Stop();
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
    public async Task ARefusalIsNoSuccess()
    {
        using var log = new LogLines();
        Task<string> request = Answer(500, "");
        Assert.False(ZolvUtils.HttpUploadFile(url, file, "file", "text/plain"));
        await request;
        Assert.StartsWith("Error uploading file", log[^1]);
    }

    [Fact]
    public async Task GetGivesTheTextOrNothing()
    {
        Task<string> request = Answer(200, "版本");
        Assert.Equal("版本", new HttpUtil().HttpGet(url));
        await request;
        Assert.Null(new HttpUtil().HttpGet("nowhere"));
    }

    [Theory]
    [InlineData("C:/data/x.txt", "C:/data/x.txt")]
    [InlineData("/sdcard/x.txt", "file:///sdcard/x.txt")]
    [InlineData("data/x.txt", "file:///data/x.txt")]
    public void PathsBecomeAddresses(string path, string address) => Assert.Equal(address, UriUtil.GetUrlFromLocalPath(path));

    async Task<string> Answer(int status, string text)
    {
        HttpListenerContext call = await server.GetContextAsync();
        string body = await new StreamReader(call.Request.InputStream).ReadToEndAsync();
        call.Response.StatusCode = status;
        call.Response.Close(Encoding.UTF8.GetBytes(text), false);
        return body;
    }
}

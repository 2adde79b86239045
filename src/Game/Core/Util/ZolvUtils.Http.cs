using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using Engine.Platform;
using Pellmar;

namespace DravGame;

public static partial class ZolvUtils
{
    /// <summary>
    /// Coroutine that sends a web request until a reply comes, which may be an error. After the last try the callback gets null.
    /// </summary>
    /// <param name="timeOut">Seconds to wait in each try.</param>
    public static IEnumerator StartWebRequest(string url, IEnumerable<KeyValuePair<string, string>>? form, int tryCount,
        float timeOut, Action<WebRequest?>? onFinishAction)
    {
        for (int left = tryCount; left > 0; left--)
        {
            MDebug.Log($"RequestServerList try count:{5 - left}  url:{url}");
            var request = new WebRequest(url, form);
            for (float elapsed = 0; !request.Done && elapsed <= timeOut;)
            {
                elapsed += Clock.FrameTime;
                yield return null;
            }
            if (request.Done)
            {
                onFinishAction?.Invoke(request);
                yield break;
            }
            request.Release();
        }
        onFinishAction?.Invoke(null);
    }

    /// <summary>
    /// Uploads a file as a form and blocks until the server answers. Returns false when the server cannot be reached or refuses the
    /// file; throws when the file cannot be read.
    /// </summary>
    public static bool HttpUploadFile(string url, string file, string paramName, string contentType)
    {
        MDebug.Log($"Uploading {file} to {url}");
        string boundary = $"{new string('-', 27)}{DateTime.Now.Ticks:x}";
        using var form = new ByteArrayContent(Form(boundary, file, paramName, contentType));
        form.Headers.ContentType = MediaTypeHeaderValue.Parse("multipart/form-data; boundary=" + boundary);
        try
        {
            string text = HttpUtil.Send(new HttpRequestMessage(HttpMethod.Post, url) { Content = form });
            MDebug.Log("File uploaded, server response is: " + text);
            return true;
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException)
        {
            MDebug.Log("Error uploading file" + failure.Message);
            return false;
        }
    }

    static byte[] Form(string boundary, string file, string paramName, string contentType)
    {
        using var form = new MemoryStream();
        form.Write(Encoding.UTF8.GetBytes($"\r\n--{boundary}\r\n" +
            $"Content-Disposition: form-data; name=\"{Quoted(paramName)}\"; filename=\"{Quoted(file)}\"\r\n" +
            $"Content-Type: {contentType}\r\n\r\n"));
        using (var content = File.OpenRead(file)) content.CopyTo(form);
        form.Write(Encoding.UTF8.GetBytes($"\r\n--{boundary}--\r\n"));
        return form.ToArray();
    }

    /// <summary>Escapes a name for a form header as browsers do, so that it cannot end its quotes or its line.</summary>
    static string Quoted(string name) => name.Replace("\"", "%22").Replace("\r", "%0D").Replace("\n", "%0A");
}
